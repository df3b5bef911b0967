/*
 * Creates tasks. addTask settles the place, checks the people and linked records, and hands a
 * finished NewTask to storeTask, which writes the task with its copies and links, notes the
 * operation and tells those concerned. If an earlier try was stored but its answer got lost,
 * takeBack first removes that task and frees its id for the new one.
 */
import { placeOfRecord, workspaceOf, type Place } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call, CallOf } from '../../core/family'
import { nextId } from '../../core/ids'
import { insert } from '../../core/insert'
import { leftOut } from '../../core/people'
import { done, refuse, type Reply } from '../../core/reply'
import { now, secondOf } from '../../core/time'
import { noteOperation } from '../../core/operationRecords'
import { settleNews } from '../messages/marks'
import { tellAbout } from './task'

export interface NewTask {
  task_title: string
  task_details: string
  end_time: number
  user_id: number
  principal_man_id: number
  attachment: string
  copies: number[]
  links: number[]
}

/** Pages without a deadline send the beginning of 1970, as their phone shows it. */
const FIRST_DEADLINE = 2 * 24 * 3600

export function addTask(call: CallOf<'taskAdd'>): Reply<{ id: number }> {
  const { db, params, user } = call
  const place = placeIn(call)
  const wanted = params.id('principal_man_id') || refuse('请选择负责人')
  // teammates returns nothing for someone outside the project department, so principal is then
  // undefined and the task is refused below.
  const [principal] = teammates(db, place.project_id, [wanted])
  // Without a readable time the deadline is 0, the same value that anything below 172800 is turned
  // into.
  const end_time = secondOf(params.text('task_end_time')) ?? 0
  const links = [
    ...params.ids('form_data_id'),
    ...params.ids('notice_ids'),
    ...params.ids('log_ids'),
    ...params.ids('snapshot_ids'),
  ]
  // Called for its check alone: each linked record must pass placeOfRecord before anything is
  // written.
  for (const id of links) placeOfRecord(call, id)
  const chosen = params.ids('send_man_ids')
  const copies = teammates(db, place.project_id, chosen)
  const known = call.lostSave?.id
  // Arguments are evaluated in order, so the title and the responsible person are checked before
  // takeBack deletes anything. Without a lost save the last argument is undefined, and storeTask
  // draws a new id.
  const id = storeTask(
    call,
    place,
    {
      task_title: params.text('task_title') || refuse('请选择任务名称'),
      task_details: params.text('task_details'),
      end_time: end_time < FIRST_DEADLINE ? 0 : end_time,
      user_id: user.id,
      principal_man_id: principal ?? refuse('负责人已不在该项目部'),
      attachment: JSON.stringify(params.list('attachment')),
      copies,
      links,
    },
    now(),
    known && takeBack(call, known),
  )
  // Chosen people who didn't make it into copies are passed to leftOut for the message.
  return done(`发布成功${leftOut(db, place.company_id, chosen, copies)}`, { id })
}

/** A first try whose answer got lost makes room for the next one, until the responsible person has seen to it. */
function takeBack({ db, user, lostSave }: CallOf<'taskAdd'>, id: number): number {
  // Once he has left, it is his successor's.
  const isRemoved = db.run('delete from tasks where id = ? and status = 0 and user_id = ?', id, user.id)
  // No row was removed because the status has moved on, the task now has another owner, or it is
  // gone.
  if (!isRemoved) refuse('刚才的任务已有人处理，请返回查看')
  // storeTask will note the operation again under the same id, so the earlier note has to go.
  db.run('delete from operation_records where record_id = ?', id)
  settleNews(db, id)
  lostSave!.isReplaced = true
  return id
}

/** The call names no company: it is that of the project department. */
function placeIn(call: CallOf<'taskAdd'>): Place {
  const { db, params } = call
  const project_id = params.id('project_id')
  const project = db.get<{ company_id: number }>('select company_id from projects where id = ?', project_id)
  if (!project) return refuse('请先选择项目部')
  // The caller's access is checked against the company found in the project's row.
  workspaceOf(call, project_id, project.company_id)
  return { company_id: project.company_id, project_id }
}

/** Those of them who belong to the project department. */
function teammates(db: Database, projectId: number, ids: number[]): number[] {
  // The ids travel as one JSON array, so the statement stays the same for any number of them, and
  // an empty list finds nobody.
  return db
    .all<{ user_id: number }>(
      `select user_id from project_members where project_id = ? and user_id in (select value from json_each(?))`,
      projectId,
      JSON.stringify(ids),
    )
    .map(({ user_id }) => user_id)
}

export function storeTask(
  { db, user }: Pick<Call, 'db' | 'user'>,
  place: Place,
  { copies, links, ...task }: NewTask,
  at: number,
  id = nextId(db),
): number {
  const row = { id, ...place, ...task, created_at: at }
  // The task's row comes first, as copies and links refer to its id.
  insert(db, 'tasks', row)
  for (const userId of copies) db.run('insert into task_copies (user_id, task_id) values (?, ?)', userId, id)
  for (const recordId of links)
    db.run('insert into task_links (task_id, record_id) values (?, ?)', id, recordId)
  noteOperation({ db, user }, place, id, '发布了任务', at)
  tellAbout({ db, user }, row, '给您安排了任务', [task.principal_man_id], at)
  // A responsible person who is also among the copies keeps the copy but gets just the message
  // about being assigned.
  const others = copies.filter((userId) => userId !== task.principal_man_id)
  tellAbout({ db, user }, row, '抄送给您一个任务', others, at)
  return id
}
