/*
 * Counts what waits for a user in a workspace. An operation names the counts it wants, and count
 * looks up each name in one table of counters and runs the function it finds there with the call
 * and the place. The operations below all pass the caller's workspace as that place.
 */
import type { ApprovalCount, TaskCountSummary, UnfinishedCount } from '../../../src/service/types/counts'
import type { TaskListMode } from '../../../src/service/types/task'
import { workspaceOf } from '../../core/access'
import type { Call, Family } from '../../core/family'
import { countMessages } from '../messages/counts'
import { countUnread } from '../reports/read'
import { countTasks } from '../tasks/list'
import { countReminders } from '../reminders/reminder'
import { COPIED, countEntries, WAITING } from '../approvals/applications/entries'

interface Place {
  companyId: number
  /** 0 counts in the whole company. */
  projectId: number
}

/**
 * The keys of an intersection are those of all its parts, so the table takes no counter under a
 * name that none of these types has.
 */
type Count = keyof (UnfinishedCount & TaskCountSummary & ApprovalCount & { report_count: number })

/**
 * What waits for the caller, as the homes and the drawer count it.
 * The family that keeps the records brings the counting; a missing one has no records yet.
 */
const counters: Partial<Record<Count, (call: Call, place: Place) => number>> = {
  task_count: tasksOn(1, 'open'),
  principal_count_ing: tasksOn(1, 'open'),
  principal_count_end: tasksOn(1, 'ended'),
  send_count_ing: tasksOn(2, 'open'),
  send_count_end: tasksOn(2, 'ended'),
  myfq_count_ing: tasksOn(3, 'open'),
  myfq_count_end: tasksOn(3, 'ended'),
  report_count: ({ db, user }, place) => countUnread(db, user.id, place),
  message_count: ({ db, user }, place) => countMessages(db, user.id, place),
  remind_count: ({ db, user }, place) => countReminders(db, user.id, place),
  examine_count1: ({ db, user }, place) => countEntries(db, user.id, WAITING, place),
  examine_count2: ({ db, user }, place) => countEntries(db, user.id, COPIED, place),
}

/**
 * Builds a counter with its list and state fixed. It has to stay a function declaration, which is
 * hoisted, because the table above calls it while the module loads.
 */
function tasksOn(list: TaskListMode, state: 'open' | 'ended') {
  return ({ db, user }: Call, place: Place) => countTasks(db, user.id, list, state, place)
}

/**
 * The result has just the keys asked for: 'task_count' alone gives { task_count: 4 } when its
 * counter finds four. A name without a counter gives 0 instead of a gap.
 */
function count<Name extends Count>(call: Call, place: Place, ...names: Name[]): Record<Name, number> {
  return Object.fromEntries(names.map((name) => [name, counters[name]?.(call, place) ?? 0])) as Record<
    Name,
    number
  >
}

/**
 * The place is a parameter, so a caller can count for another workspace than that of the call.
 */
export function countWaiting(call: Call, place: Place): UnfinishedCount {
  return count(call, place, 'task_count', 'remind_count', 'message_count')
}

export const waitingFamily: Family = {
  operations: {
    getUnFinishCount: (call) => countWaiting(call, workspaceOf(call)),

    taskNum: (call): TaskCountSummary =>
      count(
        call,
        workspaceOf(call),
        'principal_count_ing',
        'principal_count_end',
        'send_count_ing',
        'send_count_end',
        'myfq_count_ing',
        'myfq_count_end',
      ),

    // The answer carries the number under count, so it is taken out of the record and wrapped
    // again.
    getReportCount: (call) => ({
      count: count(call, workspaceOf(call), 'report_count').report_count,
    }),

    getExamineCount: (call): ApprovalCount =>
      count(call, workspaceOf(call), 'examine_count1', 'examine_count2'),
  },
}
