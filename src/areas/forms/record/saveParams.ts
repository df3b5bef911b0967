import { workspaceIds } from '@/app/session/workspace'
import type { FromState } from '@/service/operations/operation'
import type { Id } from '@/service/reply'
import type { FormField } from '@/service/types/formField'
import type { SavedRecord } from '@/service/types/formRecord'
import type { FormValues } from '../fieldValues'
import { projectOf } from '../projectOf'
import { titleRules, type FormStart, type SavedColumns } from '../titleRules'
import { recordColumns } from './recordColumns'
import { filledFields, storedFields } from './storedFields'

interface RecordDraft {
  title: string
  formId: Id
  parentId?: string
  fields: FormField[]
  values: FormValues
  start: FormStart
}

const plain = [
  'check_status',
  'check_status2',
  'check_status3',
  'price1',
  'price2',
  'cite_id',
  'cost_num',
  'msg_type',
] as const
const lasting = ['ext1', 'ext2', 'ext3', 'ext4', 'ext5', 'ext6'] as const
const searchColumns = [
  'search_find1',
  'search_find2',
  'search_find3',
  'search_find4',
  'search_find5',
] as const

/** Everything that a save sends, with the columns as sent. It is worked out afresh for each attempt. */
export function saveParams(draft: RecordDraft): { params: SavedRecord & FromState; columns: SavedColumns } {
  const { title, formId, parentId, start } = draft
  const filled = filledFields(draft.fields, draft.values)
  const written = recordColumns(title, filled, start)
  const columns: SavedColumns = {}
  // A number 0 counts as nothing; where 0 has a meaning it comes as a text.
  for (const column of plain) columns[column] = written[column] || ''
  for (const column of searchColumns) columns[column] = ''
  for (const column of lasting) columns[column] = written[column] || start.stored?.[column] || ''
  columns.ext1 = written.ext1 || parentId || columns.ext1
  // An edited price stays with its material or labour feature.
  columns.distinct_val = start.given.distinct_val ?? ((start.id && start.stored?.distinct_val) || '')

  return {
    columns,
    params: {
      ...columns,
      ...(written.history_key && written.history_val && historyOf(written)),
      form_id: formId,
      id: start.id ?? '',
      // The service refuses an edit that started from an older state than the present one.
      updatetime: start.id ? start.stored?.updatetime : undefined,
      data_object: storedFields(title, filled, start),
      company_id: workspaceIds().company_id,
      project_id: titleRules(title).ofCompany ? undefined : projectOf(start),
    },
  }
}

const historyOf = ({ history_key, history_val }: SavedColumns) => ({ history_key, history_val })
