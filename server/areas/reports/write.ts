/*
 * Saves a report, either as a new one or as a change to an existing one. saveReport checks the
 * input and chooses the path: storeReport inserts the row, changeReport updates it after checking
 * the author, and both end in send, which adds receivers, tells them and notes the operation. The
 * reply is put together last, because missing compares the chosen receivers with those stored by
 * then.
 */
import { projectOf, type Place } from '../../core/access'
import { replacing } from '../../core/changes'
import type { Database } from '../../core/database'
import type { Call, CallOf } from '../../core/family'
import { insert } from '../../core/insert'
import { leftOut, membersAmong } from '../../core/people'
import { done, refuse, type Reply } from '../../core/reply'
import { now } from '../../core/time'
import { tellDeed } from '../messages/tell'
import { noteOperation } from '../../core/operationRecords'
import { reportWith } from './report'

interface ReportText {
  title: string
  content: string
  attachment: string
}

export function saveReport(call: CallOf<'addReport'>): Reply<{ id: number }> {
  const { params } = call
  const receivers = params.ids('receive_user_id')
  if (!receivers.length) refuse('请选择接收人')
  const text = {
    title: params.text('title') || refuse('请填写汇报标题'),
    content: params.text('content'),
    attachment: JSON.stringify(params.list('attachment')),
  }
  // Without a report_id, the id of a lost save is used if there is one, so that a repeated
  // submission changes the report already stored instead of adding a second.
  const known = params.id('report_id') || call.lostSave?.id
  if (known) {
    const { company_id } = changeReport(call, known, text, receivers)
    return done(`保存成功${missing(call, company_id, known, receivers)}`, { id: known })
  }
  // A new report takes its place from the call; a changed one keeps the place in its row.
  const { companyId, projectId } = projectOf(call)
  const place = { company_id: companyId, project_id: projectId }
  const id = storeReport(call, place, text, receivers, now())
  return done(`提交成功${missing(call, companyId, id, receivers)}`, { id })
}

const receiversOf = (db: Database, id: number) =>
  db
    .all<{ user_id: number }>('select user_id from report_receivers where report_id = ?', id)
    .map(({ user_id }) => user_id)

/** Who has left the company since he was chosen, without having the report. */
const missing = ({ db }: Call, companyId: number, id: number, receivers: number[]) =>
  leftOut(db, companyId, receivers, receiversOf(db, id))

export function storeReport(
  { db, user }: Pick<Call, 'db' | 'user'>,
  place: Place,
  { title, content, attachment }: ReportText,
  receivers: number[],
  at: number,
): number {
  const report = { title, content, attachment, user_id: user.id, created_at: at }
  const id = insert(db, 'reports', { ...place, ...report })
  // The same time goes to the row, the message and the operation record, which lets a caller store
  // a report dated in the past.
  send({ db, user }, place, id, title, receivers, '提交了汇报', at)
  return id
}

/** It stays where it is, and whoever has read it already isn't asked to do so again. */
function changeReport(
  call: CallOf<'addReport'>,
  id: number,
  { title, content, attachment }: ReportText,
  receivers: number[],
): Place {
  const { db, user } = call
  const report = reportWith(call, id)
  // Receivers pass reportWith too, since they may read the report, so changing it needs this
  // narrower check.
  if (report.user_id !== user.id) refuse('只有汇报人可以修改')
  replacing(call, id)
  db.run(
    'update reports set title = ?, content = ?, attachment = ? where id = ?',
    title,
    content,
    attachment,
    id,
  )
  // Removes just those no longer chosen, because deleting and reinserting the rest would reset
  // is_read. With receivers 2 and 3 stored and 2 and 4 chosen, 3 goes, 2 keeps its mark and send
  // adds 4.
  db.run(
    'delete from report_receivers where report_id = ? and user_id not in (select value from json_each(?))',
    id,
    JSON.stringify(receivers),
  )
  send(call, report, id, title, receivers, '修改了汇报')
  return report
}

/** Only to members of the company; those who have it already keep it, also once they have left. */
function send(
  call: Pick<Call, 'db' | 'user'>,
  place: Place,
  id: number,
  title: string,
  receivers: number[],
  deed: string,
  at = now(),
): void {
  const { db } = call
  // The filter does the inserting: an ignored insert changes no row and yields 0, so userIds holds
  // just the new receivers, and those who had the report aren't told again.
  const userIds = membersAmong(db, place.company_id, receivers).filter((userId) =>
    db.run('insert or ignore into report_receivers (user_id, report_id) values (?, ?)', userId, id),
  )
  // Counts the stored rows, not userIds, which is rightly empty when an edit adds nobody.
  if (!receiversOf(db, id).length) refuse('请选择接收人')
  tellDeed(call, { kind: '汇报', id, place, name: title }, deed, userIds, at)
  noteOperation(call, place, id, deed, at)
}
