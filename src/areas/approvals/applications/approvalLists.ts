import type { ApprovalListType } from '@/service/types/approvalApplication'
import type { ChosenFilter, FilterKind } from '../filters/ApplicationFilters.vue'

interface ApprovalList {
  /** Which date the days narrow: 1 arrival, 2 submission, 3 decision. */
  time_type: 1 | 2 | 3
  filters: { name: string; kind: FilterKind }[]
}

const status = { name: '审批状态', kind: 'status' } as const
const template = { name: '模板名称', kind: 'template' } as const
const days = (name: string) => ({ name, kind: 'days' }) as const

/** The lists of a user, and how each is narrowed. */
export const approvalLists: Record<ApprovalListType, ApprovalList> = {
  0: { time_type: 1, filters: [template, days('到达日期')] },
  1: { time_type: 3, filters: [status, template, days('处理日期')] },
  2: { time_type: 1, filters: [status, template, days('到达日期')] },
  3: { time_type: 2, filters: [status, template, days('提交日期')] },
}

/** A state chosen on another tab still narrows the list, so there has to be a way to see and to change it. */
export function filtersOf(type: ApprovalListType, chosen: ChosenFilter) {
  const { filters } = approvalLists[type]
  return chosen.status === '' || filters.includes(status) ? filters : [status, ...filters]
}
