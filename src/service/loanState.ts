import { plus } from './decimals'
import type { FormRow } from './types/formField'

/** How much of a loan is back: nothing, all or a part. */
export type LoanState = 0 | 1 | 2

const quantity = (value: unknown) => plus(String(value ?? ''))
const lent = (row: FormRow) => quantity(row.借出数量)
export const returned = (row: FormRow) => quantity(row.gh_num)

/** The most that can still come back. */
export const restOf = (row: FormRow) => plus(lent(row), -returned(row))

export function itemState(row: FormRow): LoanState {
  if (restOf(row) <= 0) return 1
  return returned(row) ? 2 : 0
}

export function stateFrom(rows: FormRow[]): LoanState {
  const states = new Set(rows.map(itemState))
  if (!states.size) return 0
  return states.size === 1 ? [...states][0]! : 2
}
