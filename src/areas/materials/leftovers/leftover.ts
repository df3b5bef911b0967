/*
 * Names the states of leftover material and works out an item after a disposal, as a new row.
 */
import type { RecordBadge } from '@/areas/records/recordBook'
import { plus } from '@/service/decimals'
import { disposalsOf, restOf, type Disposal, type DisposalState } from '@/service/leftoverState'
import type { FormRow } from '@/service/types/formField'

export const disposalStates: Record<DisposalState, RecordBadge> = {
  0: { text: '未处置', color: '#ff1d1d' },
  1: { text: '已全部处置', color: '#155ddd' },
  2: { text: '部分处置', color: '#00b143' },
}

/** The item with one more disposal, or with an earlier one corrected. */
export function disposed(row: FormRow, disposal: Disposal, before?: Disposal): FormRow {
  const list = disposalsOf(row)
  // The earlier disposal is found by identity, so it must be the very entry of the list, not a
  // copy. A new one goes to the front.
  return {
    ...row,
    剩余数量: plus(restOf(row), before?.num ?? 0, -plus(disposal.num)),
    list: before ? list.map((entry) => (entry === before ? disposal : entry)) : [disposal, ...list],
  }
}
