import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import type { Params } from '@/service/httpClient'
import type { Id, Reply } from '@/service/reply'
import type { SentColumns } from '@/service/types/formRecord'

export interface ChangedRecord extends SentColumns {
  id?: Id
  /** Its state as the page has seen it: a step from an older one is refused. */
  updatetime: number | undefined
  /** 1 asks for a check of the record. */
  is_check?: Id
}

/** Writes single columns of a form record. */
export async function formStatusChange(record: ChangedRecord, extra: Params = {}): Promise<Reply> {
  const { id, updatetime, is_check, ...columns } = record
  if (!id) {
    showToast('表单id不能为空')
    return false
  }
  const save_data = JSON.stringify(Object.entries(columns).map(([column, value]) => ({ [column]: value })))
  return $api.yc_save({
    id,
    updatetime,
    save_data,
    ...extra,
    ...(Number(is_check) === 1 && { is_check: '1' }),
  })
}
