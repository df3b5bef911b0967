import type { RecordBadge } from '@/areas/records/recordBook'
import type { LoanState } from '@/service/loanState'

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
