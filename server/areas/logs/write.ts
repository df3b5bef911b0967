/*
 * Saves, changes and deletes logs. A new log belongs to the project of the call and goes through
 * `storeLog`, which the samples use as well; a change or deletion first passes `logFor`, which
 * finds the log and checks the right. What is stored is also noted as an operation, and an edit is
 * told to the author.
 */
import { projectOf, type Place } from '../../core/access'
import { replacing } from '../../core/changes'
import type { Call, CallOf } from '../../core/family'
import { insert } from '../../core/insert'
import { done, refuse, type Reply } from '../../core/reply'
import { now, secondOf } from '../../core/time'
import { endFollows } from '../messages/follows'
import { tellDeed } from '../messages/tell'
import { noteOperation } from '../../core/operationRecords'
import { ALL_LOGS, logFor, type Log } from './log'

type Content = Pick<Log, 'time' | 'content' | 'attachment'>

/** Everybody on the project may keep a log; a stored one stays where it was written. */
export function saveLog(call: CallOf<'createUserLog'>): Reply<{ id: number }> {
  const { db, params } = call
  const log: Content = {
    // Whoever sends the moment alone means the time in China.
    time: secondOf(params.text('local_time')) ?? (params.id('time') || refuse('请选择日期')),
    content: params.required('content', '请填写日志内容'),
    attachment: JSON.stringify(params.list('attachment')),
  }
  // An empty id, as the page sends for a new log, reads as 0 and leads to a new one.
  const id = params.id('id')
  if (!id) {
    const { companyId, projectId } = projectOf(call)
    const place = { company_id: companyId, project_id: projectId }
    return done('发布成功', { id: storeLog(call, place, log) })
  }
  // Place and author are taken from the stored log from here on. An edit that comes from another
  // project is therefore noted in the project of the log, and the update leaves `project_id`
  // alone.
  const stored = logFor(call, id, 'correct')
  replacing(call, id)
  const { time, content, attachment } = log
  db.run(
    'update work_logs set time = ?, content = ?, attachment = ? where id = ?',
    time,
    content,
    attachment,
    id,
  )
  noteOperation(call, stored, id, '编辑了日志')
  // Told under the new text, to the one who wrote the log, who need not be the one who corrects
  // it.
  tellDeed(call, { kind: ALL_LOGS, id, place: stored, name: content }, '编辑了日志', [stored.user_id])
  return done('保存成功', { id })
}

/**
 * Asks for no more than database and user, so it works without a request. It checks no rights;
 * that is up to the caller. `writtenAt` goes into both the row and the note, so samples can be
 * dated back in both.
 */
export function storeLog(
  { db, user }: Pick<Call, 'db' | 'user'>,
  place: Place,
  { time, content, attachment }: Content,
  writtenAt = now(),
): number {
  const log = { time, content, attachment, user_id: user.id, created_at: writtenAt }
  const id = insert(db, 'work_logs', { ...place, ...log })
  noteOperation({ db, user }, place, id, '新建了日志', writtenAt)
  return id
}

export function removeLog(call: CallOf<'delUserLog'>): Reply {
  const log = logFor(call, call.params.id('id'), 'delete')
  // As with an edit, this comes before the row is touched.
  replacing(call, log.id)
  call.db.run('delete from work_logs where id = ?', log.id)
  // Follows are not tied to the table of logs, so they are ended here.
  endFollows(call.db, log.id)
  return done('删除成功')
}
