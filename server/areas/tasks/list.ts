/*
 * Lists and counts tasks by the part a person has in them. Both queries take their condition from
 * the same table of lists, so a count and its list agree on who belongs where; the person must
 * stay parameter ?1 in each. listTasks reads one page, then fetches the people of all its rows at
 * once through peopleOf, which the details of a single task use too.
 */
import { tasksThatAre } from '../../../src/service/taskRules'
import type { TaskListMode, TaskRow } from '../../../src/service/types/task'
import { projectOf, workspaceOf } from '../../core/access'
import type { Database } from '../../core/database'
import type { CallOf } from '../../core/family'
import { paged, type Paged } from '../../core/paging'
import { showTime } from '../../core/time'
import { facesOf } from '../../core/people'
import type { StoredTask } from './task'

/** The tasks t of each list, for the person ?1. */
const lists: Record<TaskListMode, string> = {
  0: 'true',
  1: 't.principal_man_id = ?1',
  2: 't.id in (select task_id from task_copies where user_id = ?1)',
  3: 't.user_id = ?1',
}

/**
 * Anything but 1, 2 or 3 becomes 0, the list of everybody's tasks, which is the one that needs a
 * project department. The result is also a sure key of lists, whose text goes into the SQL.
 */
const listIn = (type: number): TaskListMode => (type === 1 || type === 2 || type === 3 ? type : 0)

interface Row extends Omit<TaskRow, 'user' | 'principal' | 'task_end_time_str' | 'project_department'> {
  user_id: number
  started_by: number
  principal_man_id: number
  end_time: number
  project_name: string
}

export function listTasks(call: CallOf<'taskList'>): Paged<TaskRow> {
  const { db, params, user } = call
  const type = listIn(params.number('type'))
  // Everybody's tasks are for those who belong to their project department.
  const { companyId, projectId } = type ? workspaceOf(call) : projectOf(call)
  // Empty filters let everything through: no status gives '[]', no responsible person gives 0, no
  // keyword gives ''. The status "0,1," becomes [0,1], as filter(Boolean) works on strings and
  // keeps "0". Without a project the condition is ?3 = 0, so that the numbering of the values
  // holds. The line break between title and details stops a keyword from matching across both.
  const page = paged<Row>(db, params, {
    columns: `t.id, t.task_title, t.task_details, t.end_time, t.status, t.user_id, t.started_by, t.principal_man_id, t.is_urge,
      n.task_id is not null as is_top, p.project_name`,
    from: `tasks t join projects p on p.id = t.project_id
      left join task_pins n on n.task_id = t.id and n.user_id = ?1
      where t.company_id = ?2 and ${projectId ? 't.project_id = ?3' : '?3 = 0'} and ${lists[type]}
        and (?4 = '[]' or t.status in (select value from json_each(?4))) and ?5 in (0, t.principal_man_id)
        and (?6 = '' or instr(lower(t.task_title || char(10) || t.task_details), lower(?6)))`,
    order: 'is_top desc, t.id desc',
    values: [
      user.id,
      companyId,
      projectId,
      JSON.stringify(params.text('status').split(',').filter(Boolean).map(Number)),
      params.id('principal_man_id'),
      params.text('keyword').trim(),
    ],
  })
  // Ids may repeat here, and started_by may be 0; the lookup per row copes with both.
  const people = peopleOf(
    db,
    page.data.flatMap(({ user_id, started_by, principal_man_id }) => [user_id, started_by, principal_man_id]),
  )
  // end_time, project_name and started_by are taken out of the row, so they reach the caller only
  // in their final form.
  return {
    ...page,
    data: page.data.map(({ end_time, project_name, started_by, ...row }) => ({
      ...row,
      ...people({ ...row, started_by }),
      task_end_time_str: deadlineText(end_time),
      project_department: { project_name },
    })),
  }
}

/**
 * Second 0 means no deadline and must not be shown as a date in 1970.
 */
export const deadlineText = (seconds: number): string => (seconds ? showTime(seconds) : '')

type TaskPeople = Pick<StoredTask, 'user_id' | 'started_by' | 'principal_man_id'>

/** Finds the people of a task among those with these ids. */
export function peopleOf(db: Database, ids: number[]) {
  // Looked up once; the function returned only reads from this map, so it can be called for each
  // row without another query.
  const faces = facesOf(db, ids)
  // Keeps user filled even when the initiator cannot be found, whereas a missing responsible
  // person becomes null.
  const unknown = (id: number) => ({ id, username: '', avatar: '' })
  return ({ user_id, started_by, principal_man_id }: TaskPeople) => ({
    // The name stays that of whoever has started it.
    user: { ...(faces.get(started_by || user_id) ?? unknown(user_id)), id: user_id },
    principal: faces.get(principal_man_id) ?? null,
  })
}

/** How many tasks of a company, or of one project department, are on a list of the user, open or ended. */
export function countTasks(
  db: Database,
  userId: number,
  type: TaskListMode,
  state: keyof typeof tasksThatAre,
  { companyId, projectId }: { companyId: number; projectId: number },
): number {
  // A projectId of 0 counts the whole company, since 0 is always in (0, t.project_id).
  const row = db.get<{ count: number }>(
    `select count(*) as count from tasks t
     where ${lists[type]} and t.status in (${tasksThatAre[state].join()}) and t.company_id = ?2 and ?3 in (0, t.project_id)`,
    userId,
    companyId,
    projectId,
  )
  return row?.count ?? 0
}
