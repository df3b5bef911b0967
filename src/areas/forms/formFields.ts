import { sameId, type Id } from '@/service/reply'
import type { FieldOf, FormField, FormRow } from '@/service/types/formField'
import { myDateFormat } from '@/app/format/dates'

export interface FieldRule {
  required: true
  message: string
  trigger: ('blur' | 'change')[]
}

interface FormModel {
  /** The fields to draw. */
  searchForm: FormField[]
  formRules: Record<string, FieldRule[]>
  /** The values by the titles of their fields. */
  baseData: Record<string, unknown>
}

const requiredRule: FieldRule = { required: true, message: '不能为空', trigger: ['blur', 'change'] }
const datedToday = ['时间', '支出日期']

/** Makes the fields of a template ready to be filled in; changes them in place. */
export function formatFormData(fields: FormField[], onCreationOnly = false): FormModel {
  const model: FormModel = { searchForm: [], formRules: {}, baseData: {} }
  const shown: FormField[] = []
  let openFold = false

  fields.forEach((field, position) => {
    if (field.type === '动态下拉框') showTitles(field)
    if (onCreationOnly && field.screate === '否') return
    shown.push(field)
    if (field.type === '折叠') openFold = true
    // Only groups and folds hold fields; the entries of the other types aren't values of the form.
    if ((field.type === '分组' || field.type === '折叠') && field.arr?.length) {
      const children = formatFormData(field.arr)
      field.arr = children.searchForm
      Object.assign(model.formRules, children.formRules)
      // The rows of a group that repeats have values of their own.
      if (!repeats(field)) Object.assign(model.baseData, children.baseData)
    }
    normalise(field)
    if (field.required) model.formRules[field.title] = [requiredRule]

    const fold = fields[position - 1]
    if (openFold && position >= 2 && fold?.type === '折叠') {
      openFold = false
      fold.arr = (field as FieldOf<'分组'>).arr
      return
    }
    model.searchForm.push(field)
    if (field.type === '分组' && field.copy && isEmpty(field.value)) {
      model.baseData[field.title] = [firstRow(field)]
    } else if (!(field.title in model.baseData)) {
      model.baseData[field.title] = field.value
    }
  })

  for (const field of shown) {
    if (field.value) continue
    if (field.type === '分组' && field.title === '附件') field.value = []
    if (field.type === '日期' && datedToday.includes(field.title)) {
      model.baseData[field.title] = myDateFormat('YYYY-mm-dd', new Date())
    }
  }
  return model
}

/** Stored as ids, shown as titles. */
function showTitles(field: FieldOf<'动态下拉框'>) {
  const titleOf = (entries: { id: Id; title: string }[] | undefined, value: string | undefined) =>
    (value && entries?.find((entry) => sameId(entry.id, value))?.title) || value
  field.value = titleOf(field.arr, field.value)
  field.value1 = titleOf(field.arr1, field.value1)
}

const repeats = (field: FormField) => field.type === '分组' && (field.copy === '是' || field.copy === true)

function normalise(field: FormField) {
  field.label = field.prop = field.title
  field.required = field.required === '是'
  if (field.type === '分组') field.copy = repeats(field)
  if ('option' in field) {
    for (const option of field.option ?? []) {
      if ('label' in option) option.value ||= option.label
    }
  }
}

const isEmpty = (value: FieldOf<'分组'>['value']) => !value || !value.length

function firstRow(group: FieldOf<'分组'>): FormRow {
  const row: FormRow = { [group.title]: group.value }
  for (const child of group.arr) {
    if (child.type === '单选框' && child.value) row[child.title] = child.value
  }
  return row
}

/** Writes the values of a form back into its fields. */
export function submitFormat(values: Record<string, unknown>, fields: FormField[]): FormField[] | undefined {
  if (!fields.length) return undefined
  for (const field of fields) {
    if (field.type === '分组' || field.type === '折叠') submitFormat(values, field.arr ?? [])
    field.value = values[field.title] as typeof field.value
  }
  return fields
}

/** Puts every field of a listed record on the record itself, under the field's title. */
export function getFormItemVal<Row extends { data_object: string }>(
  row: Row,
): Row & Record<string, FormField> {
  const fields = JSON.parse(row.data_object || '[]') as FormField[]
  return Object.assign(row, Object.fromEntries(fields.map((field) => [field.title, field])))
}
