import { currentCompanyId } from '@/app/session/workspace'
import { underVeil } from '@/platform/toast'
import { $api } from '@/service/api'
import type { FormField } from '@/service/types/formField'
import type { FormRecordDetails, RecordColumns } from '@/service/types/formRecord'
import { useSave } from '@/service/useSave'

type Columns = { [Column in keyof RecordColumns]?: string | number }

/** The kinds of change that a detail page makes by itself. */
export const step = { approve: 5, updateVisa: 6, revokeApproval: 7, changeCost: 8 } as const

/**
 * Writes columns of a record from its detail page and reads the record again, with the page covered until then. Its
 * fields go along as they are, or as the page has changed them; the record stays in its own project department,
 * wherever the user is. A step from an older state than the present one is refused. Answers whether the service took it;
 * if not, the user has been told.
 */
export function useSaveColumns(reload: () => Promise<void>) {
  const { save } = useSave({ says: '', outdated: reload })

  return (
    { id, form_id, project_id, updatetime, data_object }: FormRecordDetails,
    columns: Columns,
    msg_type: number,
    fields: FormField[] = data_object,
  ): Promise<boolean> => {
    const place = { company_id: currentCompanyId(), project_id }
    const sent = { id, form_id, data_object: fields, ...columns, msg_type, ...place, updatetime }
    return underVeil(save($api.saveForm, sent, reload))
  }
}

/** The fields with something changed on the one that has this title or fixed id. */
export const changeField = (fields: FormField[], names: string[], change: Partial<FormField>) =>
  fields.map((field) =>
    names.includes(field.title) || names.includes(field.id) ? ({ ...field, ...change } as FormField) : field,
  )
