import type { Params } from '@/service/httpClient'
import type { FormField } from '@/service/types/formField'
import { textOf, type FormValues } from '../fieldValues'
import { filledFields } from './storedFields'

/** What a save in passing sends: the fields, and the columns that they name themselves. */
export function quickParams(fields: FormField[], values: FormValues): Params {
  const filled = filledFields(fields, values).map((field) =>
    // What the short form doesn't ask for stays open.
    field.screate === '否' ? ({ ...field, value: '' } as FormField) : field,
  )
  const params: Params = { speed_create: '1', data_object: filled }
  for (const number of [1, 2, 3, 4, 5]) params[`search_find${number}`] = ''
  for (const field of filled) if (field.search_find) params[field.search_find] = textOf(field)
  // A supplier that was added in passing must still be looked at.
  params.check_status2 = fields.some((field) => field.title === '供应商评定') ? '5' : ''
  return params
}
