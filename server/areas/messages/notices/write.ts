/*
 * Publishes a new notice or changes a known one, then notes the operation and tells the members of
 * the project. saveNotice checks the text and lets the id decide between changeNotice and
 * publishNotice, and both end in announce. publishNotice needs just a database and a user, so it
 * also works without a request, as for the samples.
 */
import { projectOf, type Place } from '../../../core/access'
import { replacing } from '../../../core/changes'
import type { Call, CallOf } from '../../../core/family'
import { nextId } from '../../../core/ids'
import { insert } from '../../../core/insert'
import { done, refuse, type Reply } from '../../../core/reply'
import { now } from '../../../core/time'
import { noteOperation } from '../../../core/operationRecords'
import { settleNews } from '../marks'
import { tellDeed } from '../tell'
import { findNotice, requireChange, typeName, type Notice } from './notice'

export function saveNotice(call: CallOf<'createProjectMessage'>): Reply<{ id: number }> {
  const { db, params, user } = call
  const type = params.id('type')
  if (type !== 1 && type !== 2) refuse('请选择类型')
  // The order of these keys matters: changeNotice spreads their values into its update, which
  // expects type, title, content, images, files. Swapping two here would write them into each
  // other's columns. An empty json_file is kept as it is; otherwise the parsed list is stored as
  // JSON.
  const text = {
    type,
    title: params.required('title', '请输入主题'),
    content: params.required('content', '请输入内容'),
    images: params.text('images'),
    files: params.data('json_file') && JSON.stringify(params.list('json_file')),
  }
  // An id of 0 means a new notice. With any other, the project named in the call isn't consulted,
  // and the notice stays where it was published.
  const known = params.id('id')
  if (known) {
    changeNotice(call, known, text)
    return done('修改成功', { id: known })
  }
  const { companyId, projectId } = projectOf(call)
  const place = { company_id: companyId, project_id: projectId }
  return done('发布成功', { id: publishNotice({ db, user }, place, text) })
}

type NoticeText = Pick<Notice, 'type' | 'title' | 'content' | 'images' | 'files'>

/**
 * One time serves the row, the operation and the messages, so a notice given a past time is dated
 * alike in all three.
 */
export function publishNotice(
  call: Pick<Call, 'db' | 'user'>,
  place: Place,
  text: NoticeText,
  at = now(),
): number {
  const { db, user } = call
  const row = { id: nextId(db), ...place, ...text, created_by: user.id, created_at: at }
  insert(db, 'notices', row)
  announce(call, row, '发布了', at)
  return row.id
}

function changeNotice(call: CallOf<'createProjectMessage'>, id: number, text: NoticeText): void {
  const notice = findNotice(call.db, id) ?? refuse('该通知不存在或已删除')
  requireChange(call, notice)
  // This runs while the row still holds the old text, which the update below overwrites.
  replacing(call, id)
  call.db.run(
    'update notices set type = ?, title = ?, content = ?, images = ?, files = ? where id = ?',
    ...Object.values(text),
    id,
  )
  // Everybody has to read it anew, and once.
  settleNews(call.db, id)
  // The new text is laid over the old row, so the announcement carries the new type and title with
  // the old id and place. It has to follow settleNews, which would otherwise meet the fresh
  // messages too.
  announce(call, { ...notice, ...text }, '修改了')
}

/** Keeps it and tells everybody in the project department. */
function announce(
  call: Pick<Call, 'db' | 'user'>,
  { id, company_id, project_id, type, title }: Notice,
  deed: string,
  at?: number,
): void {
  const place = { company_id, project_id }
  // '发布了' and type 1 give 发布了通知; tellDeed puts the user's name in front.
  const info = deed + typeName(type)
  const members = call.db.all<{ user_id: number }>(
    'select user_id from project_members where project_id = ?',
    project_id,
  )
  // The publisher may be in this list: tell leaves out whoever has done the deed.
  const userIds = members.map(({ user_id }) => user_id)
  noteOperation(call, place, id, info, at)
  tellDeed(call, { kind: '通知公告', id, place, name: title }, info, userIds, at)
}
