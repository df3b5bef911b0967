import { approvalStates } from '@/service/approvalStates'
import type { ApprovalStatus, NodeApprover } from '@/service/types/approvalFlow'

export interface State {
  text: string
  color: string
}

const look = (status: ApprovalStatus, color: string): State => ({ text: approvalStates[status], color })

const underWay = look(0, '#155ddd')
const rejected = look(2, '#FF1D1D')
const withdrawn = look(6, '#999898')

export type States = Partial<Record<ApprovalStatus, State>>

/** How an application stands, as lists say it. */
export const listedStates: States = {
  0: underWay,
  1: look(1, '#35C42B'),
  2: rejected,
  6: withdrawn,
}

/** The same among the records of a template. */
export const recordedStates: States = { ...listedStates, 0: { ...underWay, text: '待处理' } }

/** How an application or one of its nodes stands, on the application's own page. */
export const flowStates: Record<ApprovalStatus, State> = {
  0: underWay,
  1: look(1, '#0BA043'),
  2: rejected,
  3: look(3, '#FF1D1D'),
  4: look(4, '#FF1D1D'),
  5: look(5, '#FF1D1D'),
  6: withdrawn,
}

/** What somebody on a node has done; the flags are those of the person whom the node names. */
export function decisionText(
  status: NodeApprover['status'],
  { is_auto_consent, add_examine_type }: Pick<NodeApprover, 'is_auto_consent' | 'add_examine_type'>,
): string {
  if (status === 1) return is_auto_consent ? '已自动同意' : '已同意'
  if (status === 4) return add_examine_type === 1 ? '已加签' : '已加签并同意'
  return status === 7 ? '已催办' : flowStates[status].text
}
