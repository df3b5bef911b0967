import type { ColumnsChange, FormRecordDetails, SentColumns } from '@/service/types/formRecord'
import { useSave } from '@/service/useSave'
import { formStatusChange, type ChangedRecord } from './formStatusChange'

interface Shown {
  /** The record as the page shows it now. */
  record: () => Pick<FormRecordDetails, 'id' | 'updatetime'>
  reload: () => Promise<unknown>
  /** As for `useSave`. */
  says?: string
  /** Such as closing a dialog, once it is stored and before the record has been read again. */
  stored?: () => void
}

/**
 * Takes a record to another state, by single columns and with the page covered, and reads it again. A step from a state that
 * the record isn't in any more is refused, and the page shows how it stands by now.
 *
 *     const write = useColumns({ record: () => supplier, reload, says: '状态修改成功' })
 *     if (await write({ check_status: BARRED })) …
 */
export function useColumns({ record, reload, says, stored }: Shown) {
  const { save } = useSave({ says, outdated: reload })

  return function write(
    columns: SentColumns & Pick<ChangedRecord, 'is_check'>,
    more: ColumnsChange = {},
  ): Promise<boolean> {
    const { id, updatetime } = record()
    const send = ({ request_id, ...step }: ChangedRecord & { request_id?: string }) =>
      formStatusChange(step, { ...more, request_id })
    const accepted = () => {
      stored?.()
      return reload()
    }
    return save(send, { id, updatetime, ...columns }, accepted)
  }
}
