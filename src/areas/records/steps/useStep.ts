import { currentCompanyId } from '@/app/session/workspace'
import { $api } from '@/service/api'
import type { RecordStep } from '@/service/recordSteps'
import type { FormField } from '@/service/types/formField'
import type { FormRecordDetails, SentColumns } from '@/service/types/formRecord'
import { useSave } from '@/service/useSave'

/**
 * Takes a record a step further from its detail page and reads it again, with the page covered until then. Its fields go
 * along as they are, or as the page has changed them; the record stays in its own project department, wherever the user
 * is. A step from an older state than the present one is refused. Answers whether the service took it; if not, the user
 * has been told. For states that need no step of their own, `useColumns` is enough.
 */
export function useStep(reload: () => Promise<void>) {
  const { save } = useSave({ says: '', outdated: reload })

  return (
    msg_type: RecordStep,
    { id, form_id, project_id, updatetime, data_object }: FormRecordDetails,
    columns: SentColumns,
    fields: FormField[] = data_object,
  ): Promise<boolean> => {
    const place = { company_id: currentCompanyId(), project_id }
    const sent = { id, form_id, data_object: fields, ...columns, msg_type, ...place, updatetime }
    return save($api.saveForm, sent, reload)
  }
}
