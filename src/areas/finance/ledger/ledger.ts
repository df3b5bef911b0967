import { workspaceIds } from '@/app/session/workspace'
import type { WantedRows } from '@/areas/records/list/BookList.vue'
import { order } from '@/areas/records/recordBook'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import type { ExtSelectEntry } from '@/service/types/formRecord'

/** What the list of 收支明细 is narrowed to; 0 for all. */
export interface LedgerFilter {
  /** Such as "2024.5". */
  month: Id
  status: Id
  category: Id
}

export const ledger = { title: '收支明细' }
export const ledgerOrders = [
  order('交易时间排序（正序)', 'ext3', 'asc'),
  order('交易时间排序（逆序）', 'ext3', 'desc'),
]

/** A page of the entries, with what all that match add up to. */
export const loadEntries = ({ keyword, page, order }: WantedRows, filter: LedgerFilter) =>
  $api.getFormList({
    title: ledger.title,
    keyword,
    ...workspaceIds(),
    page,
    pagesize: 15,
    sum_value: 'check_status',
    count_value: 'cost_num',
    group_sum_type: 3,
    ext_select: [...toConditions(filter), ...(order ? [order] : [])],
    ...(filter.status ? { check_status: filter.status } : {}),
  })

export function toConditions({ month, category }: Omit<LedgerFilter, 'status'>): ExtSelectEntry[] {
  return [
    ...(month ? [{ field: 'ext3', type: 'between', val: untilNext(String(month)) } as const] : []),
    ...(category ? [{ field: 'ext1', type: 'in', val: category } as const] : []),
  ]
}

/** The month and the one after it: "2024.12" gives "2024-12,2025-01". */
function untilNext(month: string): string {
  const [year = 0, number = 0] = month.split('.').map(Number)
  const asText = (place: number) => new Date(Date.UTC(year, place)).toISOString().slice(0, 7)
  return `${asText(number - 1)},${asText(number)}`
}
