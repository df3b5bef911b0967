import { projectOf } from '../../core/access'
import type { CallOf } from '../../core/family'
import { nextId } from '../../core/ids'
import { done, refuse, type Reply } from '../../core/reply'
import { endFollows } from '../messages/follows'
import { tellDeed } from '../messages/tell'
import { noteOperation } from '../records/operationRecords'
import { logFor } from './log'

/** Everybody on the project may keep a log; a stored one stays where it was written. */
export function saveLog(call: CallOf<'createUserLog'>): Reply {
  const { db, params, user } = call
  const time = params.id('time') || refuse('请选择日期')
  const content = params.required('content', '请填写日志内容')
  const attachment = JSON.stringify(params.list('attachment'))
  const id = params.id('id')
  if (id) {
    const log = logFor(call, id, 'correct')
    db.run(
      'update work_logs set time = ?, content = ?, attachment = ? where id = ?',
      time,
      content,
      attachment,
      id,
    )
    noteOperation(call, log, id, '编辑了日志')
    tellDeed(call, { kind: '全员日志', id, place: log, name: content }, '编辑了日志', [log.user_id])
    return done('保存成功')
  }
  const { companyId: company_id, projectId: project_id } = projectOf(call)
  const created = nextId(db)
  db.run(
    `insert into work_logs (id, company_id, project_id, user_id, time, content, attachment)
     values (?, ?, ?, ?, ?, ?, ?)`,
    created,
    company_id,
    project_id,
    user.id,
    time,
    content,
    attachment,
  )
  noteOperation(call, { company_id, project_id }, created, '新建了日志')
  return done('发布成功')
}

export function removeLog(call: CallOf<'delUserLog'>): Reply {
  const log = logFor(call, call.params.id('id'), 'delete')
  call.db.run('delete from work_logs where id = ?', log.id)
  endFollows(call.db, log.id)
  return done('删除成功')
}
