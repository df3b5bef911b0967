import type { Id } from '../../../src/service/reply'
import { projectOf, type Place } from '../../core/access'
import type { Call, CallOf } from '../../core/family'
import { nextId } from '../../core/ids'
import { done, refuse, type Reply } from '../../core/reply'
import { now } from '../../core/time'
import { endFollows } from '../messages/follows'
import { tellDeed } from '../messages/tell'
import { noteOperation } from '../records/operationRecords'
import { reminderFor, type Reminder } from './reminder'

export function saveReminder(call: CallOf<'createRemind'>): Reply<{ remind_id: Id }> {
  const { db, params, user } = call
  const name = params.required('name', '请填写事项名称')
  const is_remind = params.text('is_remind') === '1'
  // A phone that was never given a time sends whatever it makes of that.
  const remind_time = params.id('remind_time')
  if (is_remind && !remind_time) refuse('请选择提醒时间')
  const stored = params.id('id') ? reminderFor(call, params.id('id')) : undefined
  const place = stored ?? placeOf(call)
  const id = stored?.id ?? nextId(db)
  db.run(
    `insert into reminders
       (id, company_id, project_id, name, content, is_remind, remind_time, is_together, file_arr, created_by)
     values (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
     on conflict (id) do update set name = excluded.name, content = excluded.content,
       is_remind = excluded.is_remind, remind_time = excluded.remind_time, is_together = excluded.is_together,
       file_arr = excluded.file_arr, updated_at = unixepoch()`,
    id,
    place.company_id,
    place.project_id,
    name,
    params.text('content'),
    is_remind,
    remind_time,
    params.text('is_together') === '1',
    JSON.stringify(params.list('file_arr')),
    user.id,
  )
  announce(call, { ...place, id, name }, stored ? '编辑了提醒事项' : '新建了提醒事项')
  return done('保存成功', { remind_id: id })
}

function placeOf(call: CallOf<'createRemind'>) {
  const { companyId, projectId } = projectOf(call)
  return { company_id: companyId, project_id: projectId }
}

/** Keeps what the caller has done with a reminder, and tells those who follow it. */
function announce(call: Call, reminder: Place & Pick<Reminder, 'id' | 'name'>, deed: string): void {
  const { id, name, company_id, project_id } = reminder
  const place = { company_id, project_id }
  noteOperation(call, place, id, deed)
  tellDeed(call, { kind: '提醒事项', id, place, name }, deed)
}

export function changeStatus(call: CallOf<'changeRemindStatus'>): Reply {
  const reminder = reminderFor(call, call.params.id('id'))
  const isDone = call.params.text('status') === '1'
  call.db.run('update reminders set status = ?, updated_at = ? where id = ?', isDone, now(), reminder.id)
  announce(call, reminder, isDone ? '完成了提醒事项' : '将提醒事项添加到待办')
  return done(isDone ? '已添加到完成' : '已添加到待办')
}

export function removeReminder(call: CallOf<'delRmind'>): Reply {
  const { id } = reminderFor(call, call.params.id('id'))
  call.db.run('delete from reminders where id = ?', id)
  endFollows(call.db, id)
  return done('删除成功')
}

/** Each kind of phone keeps the entry in its own calendar. */
export function keepCalendarEntry(call: CallOf<'addRemindUnique'>): Reply {
  const { id } = reminderFor(call, call.params.id('remind_id'))
  const column = call.params.text('type') === '2' ? 'unique_ios' : 'unique_android'
  call.db.run(`update reminders set ${column} = ? where id = ?`, call.params.text('unique'), id)
  return done('保存成功')
}
