import type { FormField } from '@/service/types/formField'
import type { UploadItem } from '@/service/types/uploadItem'
import { keepsContent } from '../content'
import type { FormValues } from '../fieldValues'
import { titleRules, type FormStart } from '../titleRules'
import { fieldMarks } from './fieldColumns'
import { chosenIds } from './recordColumns'

/** Copies of the fields with what was typed and chosen. What was emptied is empty. */
export function filledFields(fields: FormField[], values: FormValues): FormField[] {
  return fields.map((field) => {
    const isRequired = field.required === true || field.required === '是'
    const filled = { ...field, required: isRequired ? '是' : '否' } as FormField
    if (!keepsContent(field) && field.title in values) {
      filled.value = (values[field.title] ?? '') as typeof filled.value
    }
    if (filled.type === '折叠') filled.arr = filledFields(filled.arr ?? [], values)
    if (filled.type === '分组') {
      // The fold around it can have the same title, and its state isn't rows.
      if (!Array.isArray(filled.value)) filled.value = ''
      // The rows of a group that repeats have values of their own; its fields stay those of a new row.
      filled.arr = filledFields(filled.arr ?? [], filled.copy ? {} : values)
      if (filled.title === '附件') filled.value = uploaded(filled.value)
    }
    return filled
  })
}

const uploaded = (files: unknown) =>
  Array.isArray(files) ? (files as UploadItem[]).filter((file) => Number(file.status) === 1) : []

/** The filled fields in the form in which they are stored. */
export function storedFields(title: string, filled: FormField[], start: FormStart): FormField[] {
  const fields = filled.map((field) => ({
    ...field,
    ...fieldMarks[field.title]?.(field),
    ...(field.type === '动态下拉框' && chosenIn(field)),
  })) as FormField[]
  titleRules(title).finish?.(fields, start)
  return fields
}

/** By their ids, and of the lists them alone, which may offer any number. A subcategory that isn't there keeps its text. */
function chosenIn(field: Extract<FormField, { type: '动态下拉框' }>) {
  const { value, value1 } = chosenIds(field)
  const arr1 = (field.arr1 ?? []).filter(({ id }) => id === value1)
  const arr = (field.arr ?? [])
    .filter(({ id }) => id === value)
    .map((entry) => ({ ...entry, children: arr1 }))
  return { value: String(value), value1: String(value1 || field.value1 || ''), arr, arr1 }
}
