import { isOpen, isPartOf, mayAct, type TaskAction } from '@/service/taskRules'
import type { UserId } from '@/service/types/personIds'
import type { TaskListMode, TaskState } from '@/service/types/task'

/** Where a task is shown: in the user's lists in a project department or in the company, in everybody's, or by itself. */
export type TaskPage = 'project' | 'company' | 'everybody' | 'details'

export interface TaskButton {
  text: string
  look: 'filled' | 'plain' | 'quiet' | 'danger'
  /** Without one it only tells something. */
  action?: TaskAction
}

const buttons: Record<TaskAction, TaskButton> = {
  complete: { text: '完成任务', look: 'filled', action: 'complete' },
  withdraw: { text: '撤回', look: 'quiet', action: 'withdraw' },
  urge: { text: '催办', look: 'plain', action: 'urge' },
  confirm: { text: '确认完成', look: 'filled', action: 'confirm' },
  reject: { text: '驳回', look: 'danger', action: 'reject' },
  restart: { text: '重启任务', look: 'filled', action: 'restart' },
}
const urged: TaskButton = { text: '已催办', look: 'quiet' }

const inLists = Object.keys(buttons) as TaskAction[]
const onDetails: TaskAction[] = ['withdraw', 'urge', 'complete', 'confirm', 'reject', 'restart']

type Mode = TaskListMode | undefined

/** The lists from which a page offers an action. What isn't named here, it offers from all. */
const offered: Record<TaskPage, Partial<Record<TaskAction, Mode[]>>> = {
  project: { complete: [1, 3], withdraw: [3], urge: [3], confirm: [3], reject: [3] },
  company: { complete: [1, 3], withdraw: [3], urge: [3], confirm: [1, 3], reject: [3] },
  everybody: {},
  details: { withdraw: [3], urge: [undefined, 0, 2, 3], confirm: [3], reject: [3] },
}

/**
 * The buttons of a task for somebody who looks at it on a page, in one of his lists or coming from it; from a message there
 * is none. The tab of a list needs no rule: its tasks are open or ended by their status.
 */
export function taskButtons(
  page: TaskPage,
  mode: Mode,
  task: TaskState,
  viewer: UserId | undefined,
): TaskButton[] {
  const isOffered = (action: TaskAction) => {
    // The user's lists leave it to the task's own page to answer a rejection.
    if (action === 'complete' && Number(task.status) === 2 && (page === 'project' || page === 'company'))
      return false
    return (offered[page][action]?.includes(mode) ?? true) && mayAct(task, action, viewer)
  }
  if (page !== 'details') return inLists.filter(isOffered).map((action) => buttons[action])

  const isUrged =
    Boolean(Number(task.is_urge)) && isOpen(task) && mode !== 1 && isPartOf(task, 'user_id', viewer)
  return onDetails.flatMap((action) => {
    if (action === 'urge' && isUrged) return urged
    return isOffered(action) ? buttons[action] : []
  })
}
