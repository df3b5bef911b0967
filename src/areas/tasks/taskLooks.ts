import { taskStates } from '@/service/taskRules'
import type { TaskStatus } from '@/service/types/task'

interface Look {
  text: string
  color: string
}

const listed: Record<TaskStatus, string> = {
  0: '#64a9ff',
  1: '#f6ba3e',
  2: '#E02020',
  3: '#33c378',
  4: '#fa746f',
}

/** How a task stands, as lists say it. */
export const listedLook = (status: TaskStatus): Look => ({
  text: taskStates[status],
  color: listed[status],
})

/** How it stands, on its own page. */
export const headLooks: Record<TaskStatus, Look> = {
  0: { text: '进行中', color: '#155DDD' },
  1: { text: '待确认', color: '#FF7106' },
  2: { text: '已驳回', color: '#E02020' },
  3: { text: '任务已结束（完成）', color: '#00C94C' },
  4: { text: '任务已结束（已撤回）', color: '#FF0000' },
}
