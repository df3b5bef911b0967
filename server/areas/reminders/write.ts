/*
 * Creates, edits, finishes and deletes reminders and keeps their calendar ids. Calls that name a
 * stored reminder pass through reminderFor first, which refuses missing ones and checks the
 * person's workspace. Creating, editing and a change of status end in announce, which notes the
 * deed and tells followers. storeReminder takes no request parameters, so the samples can use it
 * too.
 */
import type { Id } from '../../../src/service/reply'
import { projectOf, type Place } from '../../core/access'
import { replacing, requireShown } from '../../core/changes'
import type { Call, CallOf } from '../../core/family'
import { nextId } from '../../core/ids'
import { done, refuse, type Reply } from '../../core/reply'
import { now } from '../../core/time'
import { endFollows } from '../messages/follows'
import { tellDeed } from '../messages/tell'
import { noteOperation } from '../../core/operationRecords'
import { reminderFor, type Reminder } from './reminder'

/**
 * The flags are booleans here, while a stored Reminder has them as 0 or 1.
 */
type Content = Pick<Reminder, 'name' | 'content' | 'remind_time' | 'file_arr'> & {
  is_remind: boolean
  is_together: boolean
}

export function saveReminder(call: CallOf<'createRemind'>): Reply<{ id: Id; remind_id: Id }> {
  const { params } = call
  const reminder: Content = {
    name: params.required('name', '请填写事项名称'),
    content: params.text('content'),
    is_remind: params.text('is_remind') === '1',
    // A phone that was never given a time sends whatever it makes of that.
    remind_time: params.id('remind_time'),
    is_together: params.text('is_together') === '1',
    file_arr: JSON.stringify(params.list('file_arr')),
  }
  // The time matters only with is_remind on; a 0 without it is stored as it is.
  if (reminder.is_remind && !reminder.remind_time) refuse('请选择提醒时间')
  // Without an id in the call a new reminder is made. With one, it must exist and be within the
  // person's reach.
  const stored = params.id('id') ? reminderFor(call, params.id('id')) : undefined
  if (stored) replacing(call, stored.id)
  // For an edit the stored reminder itself serves as the place, so a project_id sent along can't
  // move it. projectOf is asked only for a new one.
  const remind_id = storeReminder(call, stored ?? placeOf(call), reminder, stored?.id)
  return done('保存成功', { id: remind_id, remind_id })
}

function placeOf(call: CallOf<'createRemind'>): Place {
  // Turns the names used for workspaces into those of the columns.
  const { companyId, projectId } = projectOf(call)
  return { company_id: companyId, project_id: projectId }
}

/** A new one, or a stored one with other content. */
export function storeReminder(
  { db, user }: Pick<Call, 'db' | 'user'>,
  place: Place,
  { name, content, is_remind, remind_time, is_together, file_arr }: Content,
  storedId = 0,
  time = now(),
): number {
  // 0 stands for a new reminder, as || then takes the next id.
  const id = storedId || nextId(db)
  // One statement for both cases. On an existing id it replaces the content and the time of
  // change, but not the place, the creator, the status or the calendar ids, so an edited reminder
  // that was done stays done.
  db.run(
    `insert into reminders (id, company_id, project_id, name, content, is_remind, remind_time, is_together, file_arr,
       created_by, updated_at) values (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
     on conflict (id) do update set name = excluded.name, content = excluded.content,
       is_remind = excluded.is_remind, remind_time = excluded.remind_time, is_together = excluded.is_together,
       file_arr = excluded.file_arr, updated_at = excluded.updated_at`,
    id,
    place.company_id,
    place.project_id,
    name,
    content,
    is_remind,
    remind_time,
    is_together,
    file_arr,
    user.id,
    time,
  )
  // Runs after the row is written, with the same time, so the note of the deed and the reminder
  // agree.
  announce({ db, user }, { ...place, id, name }, storedId ? '编辑了提醒事项' : '新建了提醒事项', time)
  return id
}

/** Keeps what somebody has done with a reminder, and tells those who follow it. */
function announce(
  by: Pick<Call, 'db' | 'user'>,
  reminder: Place & Pick<Reminder, 'id' | 'name'>,
  deed: string,
  time?: number,
): void {
  const { id, name, company_id, project_id } = reminder
  // Narrowed to the two ids, because callers may pass a whole reminder.
  const place = { company_id, project_id }
  noteOperation(by, place, id, deed, time)
  tellDeed(by, { kind: '提醒事项', id, place, name }, deed, [], time)
}

export function changeStatus(call: CallOf<'changeRemindStatus'>): Reply {
  const reminder = reminderFor(call, call.params.id('id'))
  const told = '其他人已更改此事项的状态，请确认后再操作'
  // Compares against the status stored now, with a message for the case that somebody else has
  // changed it in the meantime.
  const status = requireShown(call, reminder.id, String(reminder.status), call.params.text('status'), told)
  const isDone = status === '1'
  // The new updated_at also decides the place in the list of finished reminders, where the latest
  // comes first.
  call.db.run('update reminders set status = ?, updated_at = ? where id = ?', isDone, now(), reminder.id)
  // Any status but 1 means that it is to be done again.
  announce(call, reminder, isDone ? '完成了提醒事项' : '将提醒事项添加到待办')
  return done(isDone ? '已添加到完成' : '已添加到待办')
}

export function removeReminder(call: CallOf<'delRmind'>): Reply {
  // The reminder has to be read before the delete, since the check of the person's workspace needs
  // its project and company.
  const { id } = reminderFor(call, call.params.id('id'))
  replacing(call, id)
  call.db.run('delete from reminders where id = ?', id)
  // Follows are ended by a call of their own after the row is gone.
  endFollows(call.db, id)
  return done('删除成功')
}

/** Each kind of phone keeps the entry in its own calendar. */
export function keepCalendarEntry(call: CallOf<'addRemindUnique'>): Reply {
  const { id } = reminderFor(call, call.params.id('remind_id'))
  // The column name is put into the SQL text, as it can't be a bound value, so it must remain one
  // of these two fixed names. Anything but type 2 counts as Android.
  const column = call.params.text('type') === '2' ? 'unique_ios' : 'unique_android'
  // updated_at is left alone: a calendar id isn't a change of the content.
  call.db.run(`update reminders set ${column} = ? where id = ?`, call.params.text('unique'), id)
  return done('保存成功')
}
