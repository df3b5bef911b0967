import type { ApprovalStatus } from './types/approvalFlow'

/** How an application stands. */
export const approvalStates: Record<ApprovalStatus, string> = {
  0: '审批中',
  1: '已通过',
  2: '已驳回',
  3: '已转审',
  4: '已加签',
  5: '已退回',
  6: '已撤销',
}
