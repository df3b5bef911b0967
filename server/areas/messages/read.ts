import type {
  MessageGroup,
  MessageGroupList,
  MessageKind,
  MessageKinds,
  MessageRecord,
  MessageSource,
} from '../../../src/service/types/message'
import { companyOf } from '../../core/access'
import type { Call, CallOf } from '../../core/family'
import { paged, pageOf, type Paged } from '../../core/paging'
import { showBriefly, showTime } from '../../core/time'
import { referenceTo } from '../approvals/applications/reference'
import { kindsFrom, SOURCES } from './counts'
import { ANNOUNCEMENTS, kindNamed, kindWith, NOTICES } from './kinds'
import { sourceIn, sourceOf, type Source } from './source'

interface StoredMessage {
  id: number
  kind: number
  title: string
  record_id: number
  name: string
  text: string
  is_read: 0 | 1
  created_at: number
}

/** Who has sent the user messages in this company, the latest first. */
export function messageSources(call: CallOf<'getMessageList'>): Paged<MessageSource> {
  const { companyId } = companyOf(call)
  type Row = Pick<StoredMessage, 'kind' | 'name' | 'text' | 'created_at'> & {
    project_id: number
    unread: number
    is_open: 0 | 1
    place: string
    logo: string
  }
  const page = paged<Row>(call.db, call.params, {
    columns: `s.project_id, s.unread, l.kind, l.name, l.text, l.created_at, q.user_id is not null as is_open,
      coalesce(p.project_name, c.name) as place, coalesce(p.logo, c.logo_image) as logo`,
    from: `${SOURCES} s
      join messages l on l.id = s.latest
      join companies c on c.id = l.company_id
      left join projects p on p.id = s.project_id
      left join quiet_sources q
        on q.user_id = l.user_id and q.company_id = l.company_id and q.project_id = l.project_id`,
    values: [call.user.id, companyId],
    order: 's.latest desc',
  })
  return {
    ...page,
    data: page.data.map(({ project_id, unread, kind, place, logo, created_at, is_open, ...message }) => {
      const source = sourceOf({ companyId, projectId: project_id })
      return {
        ...source,
        base_info: { id: source.source_id, logo, name: place },
        type_cn: kindWith(kind).name,
        name: lineOf(message),
        createtime_cn: showBriefly(created_at),
        unread_num: unread,
        is_open,
      }
    }),
  }
}

/** What has happened, and to what. */
const lineOf = ({ name, text }: Pick<StoredMessage, 'name' | 'text'>) => `${text}：${name}`

export function messageKinds(call: CallOf<'getMessageTypeTwo'>): MessageKinds {
  const { companyId } = companyOf(call)
  const projectId = call.params.id('project_id')
  const list = kindsFrom(call.db, call.user.id, { companyId, projectId }).map(
    ({ kind, unread }): MessageKind => ({ id: kind, name: kindWith(kind).name, text: unread }),
  )
  const count = list.reduce((sum, { text }) => sum + Number(text), 0)
  return projectId
    ? { com_list: [], com_count: 0, pro_list: list, pro_count: count }
    : { com_list: list, com_count: count, pro_list: [], pro_count: 0 }
}

/** The kinds of messages from a source, each with its newest. */
export function messageGroups(call: CallOf<'getApplicationMessage'>): MessageGroupList {
  const source = sourceIn(call)
  const wanted = call.params.id('sign')
  const counts = kindsFrom(call.db, call.user.id, source).filter(({ kind }) => !wanted || kind === wanted)
  const groups = counts.map(({ kind, unread, latest }): MessageGroup => {
    const message = call.db.get<StoredMessage>('select * from messages where id = ?', latest)!
    const { name, logo } = kindWith(kind)
    return {
      type: kind,
      name,
      logo,
      title: lineOf(message),
      createtime: showBriefly(message.created_at),
      unread_num: unread,
      ...sourceOf(source),
    }
  })
  const { source_id } = sourceOf(source)
  return { ...pageOf(groups, call.params), base_info: { id: source_id, name: nameOf(call, source) } }
}

function nameOf({ db }: Call, { companyId, projectId }: Source): string {
  const place = db.get<{ name: string }>(
    projectId
      ? 'select project_name as name from projects where id = ? and company_id = ?'
      : 'select name from companies where id = ?',
    ...(projectId ? [projectId, companyId] : [companyId]),
  )
  return place?.name ?? ''
}

export function messagesOfKind(call: CallOf<'getTypeList'>): Paged<MessageRecord> {
  const { db, params, user } = call
  const source = sourceIn(call)
  const keyword = params.text('keyword').trim()
  const page = paged<StoredMessage>(db, params, {
    columns: '*',
    from: `messages where user_id = ? and company_id = ? and project_id = ? and kind = ?
      ${keyword && 'and instr(lower(text || char(10) || name), ?)'}`,
    values: [
      user.id,
      source.companyId,
      source.projectId,
      params.id('type'),
      ...(keyword ? [keyword.toLowerCase()] : []),
    ],
    order: 'id desc',
  })
  const approvals = kindNamed('审批').id
  return {
    ...page,
    data: page.data.map((message) => ({
      ...recordOf(message, source),
      ...(message.kind === approvals && referenceTo(db, user.id, message.record_id)),
    })),
  }
}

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

/** The notices of a project department, as they read now. */
export function systemMessages(call: CallOf<'getSystemMessage'>): Paged<MessageRecord> {
  const source = sourceIn(call)
  type Row = StoredMessage & { type: number; username: string; content: string }
  const page = paged<Row>(call.db, call.params, {
    columns: `m.id, m.kind, m.title, m.record_id, m.text, m.is_read, m.created_at, n.title as name, n.type, n.content,
      u.username`,
    from: `messages m join notices n on n.id = m.record_id join users u on u.id = n.created_by
      where m.user_id = ? and m.company_id = ? and m.project_id = ? and m.kind = ${NOTICES}`,
    values: [call.user.id, source.companyId, source.projectId],
    order: 'm.id desc',
  })
  return {
    ...page,
    data: page.data.map(({ type, username, content, ...message }) => ({
      ...recordOf(message, source),
      ...(type === 1
        ? { type: NOTICES, type_name: '通知' }
        : { type: ANNOUNCEMENTS, type_name: '公告', logo: '/static/image/gg.png' }),
      username,
      content: content.split('\n').filter(Boolean).slice(0, NOTICE_LINES),
    })),
  }
}
