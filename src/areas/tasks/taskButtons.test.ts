/*
 * Checks which buttons a task gets, and in which order, by the page that shows it, the list it was
 * reached from, its status and the viewer's part in it. A table holds the chosen cases; a second
 * test goes through the task rules themselves, so that an action added there without a button is
 * noticed.
 */
import { expect, it } from 'vitest'
import { taskRules } from '@/service/taskRules'
import type { TaskListMode, TaskStatus } from '@/service/types/task'
import { taskButtons, type TaskPage } from './taskButtons'

const ME = 7
type Part = 'initiator' | 'responsible' | 'both' | 'copied'

// On the details page, for example, mode undefined allows urging but not withdrawing, so an open
// task of one's own gives '催办 完成任务'.
it.each<[TaskPage, TaskListMode | undefined, TaskStatus, Part, string, isUrged?: 1]>([
  // Everything by oneself
  ['project', 3, 0, 'both', '完成任务 撤回 催办'],
  ['company', 3, 0, 'both', '完成任务 撤回 催办'],
  ['everybody', 0, 0, 'both', '完成任务 撤回 催办'],
  ['details', 3, 0, 'both', '撤回 催办 完成任务'],
  ['details', 1, 0, 'both', '完成任务'],
  ['details', undefined, 0, 'both', '催办 完成任务'],
  // Waiting to be confirmed
  ['project', 3, 1, 'initiator', '撤回 确认完成 驳回'],
  ['project', 1, 1, 'both', ''],
  ['company', 1, 1, 'both', '确认完成'],
  ['everybody', 0, 1, 'initiator', '撤回 确认完成 驳回'],
  ['details', 0, 1, 'initiator', ''],
  ['details', 3, 1, 'initiator', '撤回 确认完成 驳回'],
  ['details', undefined, 1, 'initiator', ''],
  // Rejected
  ['project', 1, 2, 'responsible', ''],
  ['everybody', 0, 2, 'responsible', '完成任务'],
  ['details', 1, 2, 'responsible', '完成任务'],
  // Urged
  ['project', 3, 0, 'initiator', '撤回', 1],
  ['details', 3, 0, 'initiator', '撤回 已催办', 1],
  ['details', undefined, 2, 'initiator', '已催办', 1],
  ['details', 1, 0, 'both', '完成任务', 1],
  ['details', 3, 4, 'initiator', '重启任务', 1],
  // Ended
  ['project', 2, 4, 'initiator', '重启任务'],
  ['details', undefined, 4, 'initiator', '重启任务'],
  ['details', 1, 4, 'responsible', ''],
  ['everybody', 0, 3, 'both', ''],
  // Only to know
  ['project', 2, 0, 'copied', ''],
  ['details', 2, 0, 'copied', ''],
])('on %s from list %s, status %i offers the %s "%s"', (page, mode, status, part, texts, isUrged) => {
  // 1 and 2 are other people, so somebody who only gets a copy is neither initiator nor
  // responsible.
  const task = {
    status,
    user_id: part === 'initiator' || part === 'both' ? ME : 1,
    principal_man_id: part === 'responsible' || part === 'both' ? ME : 2,
    is_urge: isUrged ?? 0,
  } as const
  // The viewer's id is passed as a string while the task holds numbers; the two have to match all
  // the same.
  const offered = taskButtons(page, mode, task, String(ME)).map(({ text }) => text)
  expect(offered.join(' ')).toBe(texts)
})

it.each(Object.entries(taskRules))(
  'a task has a button to %s it, in lists and by itself',
  (action, { from }) => {
    // The viewer fills both parts and the status is the first that the action may start from, so
    // neither can hide the button.
    const task = { status: from[0]!, user_id: ME, principal_man_id: ME, is_urge: 0 } as const
    // These two pages also offer completing a rejected task, which the project and company lists
    // leave out. Mode 3 is in every list that the details page names.
    for (const page of ['everybody', 'details'] as const) {
      expect(taskButtons(page, 3, task, String(ME)).map((button) => button.action)).toContain(action)
    }
  },
)
