import { SUPER_ADMIN } from '../../core/access'
import type { Database } from '../../core/database'
import type { Departure } from '../../core/family'
import { roleIn, whoRuns } from '../../core/memberships'
import { facesOf } from '../../core/people'
import { tell } from '../messages/tell'
import type { StoredTask } from './task'

/** What somebody gave others is followed up; whoever gave him a task hears that he has left, and can withdraw it. */
export function taskMemberLeft(db: Database, { company_id, project_id, user }: Departure): void {
  // The super administrator works in departments without belonging to them.
  if (roleIn(db, company_id, user.id) === SUPER_ADMIN) return
  const open = (part: 'user_id' | 'principal_man_id') =>
    db.all<StoredTask>(
      `select * from tasks where status < 3 and ${part} = ? and company_id = ? and ? in (0, project_id)`,
      user.id,
      company_id,
      project_id,
    )
  passOn(db, open('user_id'))
  // Whoever leaves the company has left its departments before.
  if (!project_id) return
  for (const task of open('principal_man_id')) {
    say(db, task, `${user.username}已离开项目部，他负责的任务可在“我发起的”中撤回后重新发布`, task.user_id)
  }
}

/** The tasks of those who left before anybody followed them up. */
export const passTasksOn = (db: Database): void =>
  passOn(
    db,
    db.all<StoredTask>(
      `select * from tasks t where status < 3 and not exists
         (select 1 from company_members where company_id = t.company_id and user_id = t.user_id)`,
    ),
  )

/** To whoever runs their department. */
function passOn(db: Database, tasks: StoredTask[]): void {
  for (const task of tasks) {
    const successor = whoRuns(db, task)
    if (!successor) continue
    const started_by = task.started_by || task.user_id
    db.run('update tasks set user_id = ?, started_by = ? where id = ?', successor, started_by, task.id)
    const faces = facesOf(db, [task.user_id, successor])
    const nameOf = (userId: number) => faces.get(userId)?.username ?? ''
    // All who follow the task read it.
    say(db, task, `${nameOf(task.user_id)}已离开，他发起的任务由${nameOf(successor)}跟进`, successor)
  }
}

function say(db: Database, task: StoredTask, text: string, userId: number): void {
  const { id, company_id, project_id, task_title: name } = task
  tell(db, { kind: '任务', id, place: { company_id, project_id }, name, text, userIds: [userId] })
}
