import { sameId } from './reply'
import type { UserId } from './types/personIds'
import type { TaskState, TaskStatus } from './types/task'

export type TaskAction = 'complete' | 'withdraw' | 'urge' | 'confirm' | 'reject' | 'restart'

interface Rule {
  /** Whose it is. */
  by: 'user_id' | 'principal_man_id'
  from: readonly TaskStatus[]
  to: TaskStatus
}

/** Open tasks still wait for somebody. Lists and counts part all tasks by this, so each status is in one of them. */
export const tasksThatAre = { open: [0, 1, 2], ended: [3, 4] } as const

export const isOpen = ({ status }: Pick<TaskState, 'status'>) =>
  tasksThatAre.open.some((open) => open === Number(status))

export const taskRules: Record<TaskAction, Rule> = {
  complete: { by: 'principal_man_id', from: [0, 2], to: 1 },
  withdraw: { by: 'user_id', from: tasksThatAre.open, to: 4 },
  urge: { by: 'user_id', from: [0], to: 0 },
  confirm: { by: 'user_id', from: [1], to: 3 },
  reject: { by: 'user_id', from: [1], to: 2 },
  restart: { by: 'user_id', from: [4], to: 0 },
}

export const isPartOf = (task: TaskState, part: Rule['by'], user: UserId | undefined) =>
  Boolean(Number(user)) && sameId(task[part], user)

/** The one rule for what pages offer and for what the service accepts. A task is urged once. */
export function mayAct(task: TaskState, action: TaskAction, user: UserId | undefined): boolean {
  const { by, from } = taskRules[action]
  const isDue = from.includes(Number(task.status) as TaskStatus)
  return isDue && isPartOf(task, by, user) && !(action === 'urge' && Number(task.is_urge))
}

/** How a task stands, by its status. */
export const taskStates: Record<TaskStatus, string> = {
  0: '进行中',
  1: '待确认',
  2: '已驳回',
  3: '已完成',
  4: '已撤回',
}
