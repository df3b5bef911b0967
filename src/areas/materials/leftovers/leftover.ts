import { asText } from '@/areas/forms/fieldValues'
import type { RecordBadge } from '@/areas/records/recordBook'
import { plus } from '@/service/decimals'
import type { FormRow } from '@/service/types/formField'

/** A part of a leftover that was given away, sold or thrown out. */
export interface Disposal {
  date: string
  num: string
  userName: string
  remark: string
  unit: string
}

/** How much is gone: nothing, all or a part. */
export type DisposalState = 0 | 1 | 2

export const disposalStates: Record<DisposalState, RecordBadge> = {
  0: { text: '未处置', color: '#ff1d1d' },
  1: { text: '已全部处置', color: '#155ddd' },
  2: { text: '部分处置', color: '#00b143' },
}

/** The latest first. */
export const disposalsOf = (row: FormRow) => (Array.isArray(row.list) ? (row.list as Disposal[]) : [])
export const restOf = (row: FormRow) => plus(asText(row.剩余数量))
export const disposedOf = (row: FormRow) => plus(...disposalsOf(row).map(({ num }) => num))

export function stateFrom(rows: FormRow[]): DisposalState {
  if (plus(...rows.map(restOf)) <= 0) return 1
  return plus(...rows.map(disposedOf)) > 0 ? 2 : 0
}

/** The item with one more disposal, or with an earlier one corrected. */
export function disposed(row: FormRow, disposal: Disposal, before?: Disposal): FormRow {
  const list = disposalsOf(row)
  return {
    ...row,
    剩余数量: plus(restOf(row), before?.num ?? 0, -plus(disposal.num)),
    list: before ? list.map((entry) => (entry === before ? disposal : entry)) : [disposal, ...list],
  }
}
