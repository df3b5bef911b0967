import { plus } from './decimals'
import type { FormRow } from './types/formField'

/** A part of a leftover that was given away, sold or thrown out. */
export interface Disposal {
  date: string
  num: string
  userName: string
  remark: string
  unit: string
}

/** How much of what was left over is gone: nothing, all or a part. */
export type DisposalState = 0 | 1 | 2

/** The latest first. */
export const disposalsOf = (row: FormRow) => (Array.isArray(row.list) ? (row.list as Disposal[]) : [])
export const restOf = (row: FormRow) => plus(String(row.剩余数量 ?? ''))
export const disposedOf = (row: FormRow) => plus(...disposalsOf(row).map(({ num }) => num))

export function stateFrom(rows: FormRow[]): DisposalState {
  if (plus(...rows.map(restOf)) <= 0) return 1
  return plus(...rows.map(disposedOf)) > 0 ? 2 : 0
}

/** A record keeps its state in columns, by which lists sort. */
export function stateColumns(rows: FormRow[]) {
  const check_status2 = stateFrom(rows)
  return { check_status2, ext4: check_status2 === 1 ? '1' : '0' }
}
