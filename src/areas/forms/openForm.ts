import { reactive } from 'vue'
import { formatFormData } from './formFields'
import type { FormField } from '@/service/types/formField'
import { everyField, textOf, type FormValues } from './fieldValues'
import { titleRules, type FormStart } from './titleRules'

/** What `DiyForm` draws: the fields, their values, and all fields as they were loaded, which a save writes back. */
export interface OpenForm {
  title: string
  fields: FormField[]
  searchForm: FormField[]
  baseData: FormValues
}

/** Makes loaded fields ready to be filled in. They stay the same objects until the form closes. */
export function openForm(
  title: string,
  fields: FormField[],
  start: FormStart = { given: {} },
  onCreationOnly = false,
): OpenForm {
  titleRules(title).prepare?.(fields, start)
  const { searchForm, baseData } = formatFormData(fields, onCreationOnly)
  for (const field of everyField(searchForm)) {
    // A fold that hides something opens by itself.
    if (field.type === '折叠' && field.arr?.some((child) => child.title !== '供应商评定' && textOf(child))) {
      field.value = '1'
    }
  }
  return reactive({ title, fields, searchForm, baseData }) as OpenForm
}
