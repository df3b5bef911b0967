import { $api } from '@/service/api'
import type { FormField } from '@/service/types/formField'
import type { FormRecordDetails, RecordColumns } from '@/service/types/formRecord'
import { currentCompanyId } from './workspace'

type Columns = { [Column in keyof RecordColumns]?: string | number }

/** The kinds of change that a detail page makes by itself. */
export const step = { approve: 5, updateVisa: 6, revokeApproval: 7, changeCost: 8 } as const

/**
 * Writes columns of a record from its detail page. Its fields go along as they are, or as the page has changed
 * them; the record stays in its own project department, wherever the user is.
 */
export function saveColumns(
  record: FormRecordDetails,
  columns: Columns,
  msg_type: number | string,
  fields: FormField[] = record.data_object,
) {
  const { id, form_id, project_id } = record
  return $api.saveForm({
    id,
    form_id,
    data_object: fields,
    ...columns,
    msg_type,
    company_id: currentCompanyId(),
    project_id,
  })
}

/** The fields with something changed on the one that has this title or fixed id. */
export const changeField = (fields: FormField[], names: string[], change: Partial<FormField>) =>
  fields.map((field) =>
    names.includes(field.title) || names.includes(field.id) ? ({ ...field, ...change } as FormField) : field,
  )
