import { asText } from '@/areas/forms/fieldValues'
import type { RecordBadge } from '@/areas/records/recordBook'
import { plus } from '@/service/decimals'
import type { FormRow } from '@/service/types/formField'

/** How much of a loan is back: nothing, all or a part. */
export type LoanState = 0 | 1 | 2

export const loanStates: Record<LoanState, RecordBadge> = {
  0: { text: '待归还', color: '#ff1d1d' },
  1: { text: '全部归还', color: '#5c43e1' },
  2: { text: '部分归还', color: '#17b73b' },
}

export const loanStateOf = (status: number | string): LoanState =>
  Number(status) === 0 ? 0 : Number(status) === 1 ? 1 : 2

/** By the code that a loan's own page is told: whether the day for its return has passed. */
export const dueMarks: Record<number, RecordBadge> = {
  1: { text: '正常', color: '#25c63f' },
  2: { text: '已超期', color: '#ff0000' },
  3: { text: '即将超期', color: '#ed8400' },
}

export const dueCode = (aaa: number | undefined) => (Number(aaa) === 1 ? 3 : Number(aaa) === 2 ? 2 : 1)

const lent = (row: FormRow) => asText(row.借出数量)
export const returned = (row: FormRow) => asText(row.gh_num)

/** The most that can still come back. */
export const restOf = (row: FormRow) => plus(lent(row), -plus(returned(row)))

export function itemState(row: FormRow): LoanState {
  if (restOf(row) <= 0) return 1
  return plus(returned(row)) ? 2 : 0
}

export function stateFrom(rows: FormRow[]): LoanState {
  const states = new Set(rows.map(itemState))
  if (!states.size) return 0
  return states.size === 1 ? [...states][0]! : 2
}
