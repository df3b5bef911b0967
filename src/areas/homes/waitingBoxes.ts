import { goPage } from '@/app/navigation/goPage'
import type { TaskCountSummary } from '@/service/types/counts'
import type { CountBox } from './CountBoxes.vue'

/** The user's tasks in the company or in its project department, by his part in them. */
export function taskBoxes(side: 'enterprise' | 'project', counts: Partial<TaskCountSummary>): CountBox[] {
  const open = (title: 1 | 2 | 3) => () => goPage(`pages/task/${side}/InitiateTask/InitiateTask`, { title })
  return [
    { label: '我负责的', count: counts.principal_count_ing, open: open(1) },
    { label: '抄送我的', count: counts.send_count_ing, open: open(2) },
    { label: '我发起的', count: counts.myfq_count_ing, open: open(3) },
  ]
}

/** The approvals that reach the user (1), or those that he has asked for (2). */
export const openApprovals = (is_self: 1 | 2) => goPage('pages/approve/approvalList/index', { is_self })

export const approvalBoxes = (count?: number): CountBox[] => [
  { label: '待处理', count, isUrgent: true, open: () => openApprovals(1) },
  { label: '我提交的', icon: 'send', open: () => openApprovals(2) },
  { label: '发起申请', icon: 'write', open: () => goPage('pages/approve/approval/approval') },
]
