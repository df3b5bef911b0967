/*
 * Lists the user's stored messages from one source, in two ways: those of a single kind, or
 * notices and tasks together on one page. Both get the source from sourceIn, page over the
 * messages table and shape rows with recordOf. The first shows messages as they were written,
 * while the second joins the notices to show their present title and opening lines.
 */
import type { MessageRecord } from '../../../src/service/types/message'
import { placeOfRecord } from '../../core/access'
import type { CallOf } from '../../core/family'
import { paged, type Paged } from '../../core/paging'
import { isAllowed } from '../../core/reply'
import { showTime } from '../../core/time'
import { referenceTo } from '../approvals/applications/reference'
import { ANNOUNCEMENTS, kindNamed, kindWith, NOTICES, TASK_NOTICES, TASKS } from './kinds'
import type { StoredMessage } from './message'
import { sourceIn, sourceOf, type Source } from './source'

/** The messages of one kind from one source, the latest first. */
export function messagesOfKind(call: CallOf<'getTypeList'>): Paged<MessageRecord> {
  const { db, params, user } = call
  const source = sourceIn(call)
  const keyword = params.text('keyword').trim()
  // The condition on the keyword and its value come and go together; without a keyword there are
  // four question marks and four values. The keyword itself is bound and never becomes part of the
  // SQL.
  const page = paged<StoredMessage>(db, params, {
    columns: '*',
    from: `messages where user_id = ? and company_id = ? and project_id = ? and kind = ?
      ${keyword && 'and instr(lower(text || char(10) || name), lower(?))'}`,
    values: [user.id, source.companyId, source.projectId, params.id('type'), ...(keyword ? [keyword] : [])],
    order: 'id desc',
  })
  const approvals = kindNamed('审批').id
  // For kinds other than 审批 the spread value is false and adds nothing. For approvals, the fields
  // from referenceTo come last and win over those of recordOf.
  return {
    ...page,
    data: page.data.map((message) => ({
      ...recordOf(message, source),
      ...(message.kind === approvals && referenceTo(db, user.id, message.record_id)),
    })),
  }
}

/**
 * The names change sides here: the title of a message becomes type_name, and its text becomes
 * title. A message titled 通知公告 with the text 发布了通知 is shown with that text as its heading.
 */
const recordOf = (
  { id, kind, title, record_id, name, text, is_read, created_at }: StoredMessage,
  source: Source,
): MessageRecord => ({
  id,
  type: kind,
  type_name: title,
  unique: record_id,
  name,
  title: text,
  logo: kindWith(kind).logo,
  createtime_str: showTime(created_at),
  is_read,
  ...sourceOf(source),
})

const NOTICE_LINES = 3

/**
 * The notices of a project department, as they read now for those who still belong to it, and the tasks there; one of which
 * there is more to say stands there once, with the latest.
 */
export function systemMessages(call: CallOf<'getSystemMessage'>): Paged<MessageRecord> {
  const source = sourceIn(call)
  // The notice columns come from left joins, so they are null for a task, also those typed as
  // string. They may be used only once type is known to be set.
  type Row = StoredMessage & { type: number | null; present: string; username: string; content: string }
  // A message is left out when the same user has a later one about the same record: of messages
  // 10, 14 and 20 on one notice, only 20 stays. Messages about a notice that has been deleted drop
  // out, while tasks pass without a notice row.
  const page = paged<Row>(call.db, call.params, {
    columns: `m.id, m.kind, m.title, m.record_id, m.name, m.text, m.is_read, m.created_at, n.title as present,
      n.type, n.content, u.username`,
    from: `messages m left join notices n on n.id = m.record_id left join users u on u.id = n.created_by
      where m.user_id = ? and m.company_id = ? and m.project_id = ? and m.kind in (${NOTICES}, ${TASKS})
        and (m.kind = ${TASKS} or n.id is not null)
        and not exists (select 1 from messages where record_id = m.record_id and user_id = m.user_id and id > m.id)`,
    values: [call.user.id, source.companyId, source.projectId],
    order: 'm.id desc',
  })
  return {
    ...page,
    data: page.data.map(({ type, present, username, content, ...message }) => {
      const record = recordOf(message, source)
      // Task rows must leave here, because splitting their null content below would throw.
      if (!type) return { ...record, type: TASK_NOTICES }
      // If placeOfRecord refuses, the message stays in the list with the name it was stored with,
      // but without content. Otherwise the present title replaces that name, and the first three
      // lines that aren't blank are shown: five lines with the second blank give lines one, three
      // and four.
      const isOpen = isAllowed(() => placeOfRecord(call, message.record_id))
      return {
        ...record,
        ...(type === 1
          ? { type: NOTICES, type_name: '通知' }
          : { type: ANNOUNCEMENTS, type_name: '公告', logo: '/static/image/gg.png' }),
        username,
        ...(isOpen && { name: present }),
        content: isOpen ? content.split('\n').filter(Boolean).slice(0, NOTICE_LINES) : [],
      }
    }),
  }
}
