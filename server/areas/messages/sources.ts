/*
 * Sums up a user's messages at three depths: by source within a company, by kind within a source
 * as bare counts, and by kind with the newest message of each. The counting is left to SOURCES and
 * kindsFrom, which give the number unread and the id of the latest message. The functions here add
 * names, logos and times to that. Throughout, a projectId of 0 means the company itself.
 */
import type {
  MessageGroup,
  MessageGroupList,
  MessageKind,
  MessageKinds,
  MessageSource,
} from '../../../src/service/types/message'
import { companyOf } from '../../core/access'
import type { Call, CallOf } from '../../core/family'
import { paged, pageOf, type Paged } from '../../core/paging'
import { showBriefly } from '../../core/time'
import { kindsFrom, SOURCES } from './counts'
import { kindWith } from './kinds'
import type { StoredMessage } from './message'
import { sourceIn, sourceOf, type Source } from './source'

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
  // Project 0 finds no row in projects, so coalesce falls back to the company's name and logo; a
  // project without a logo borrows the company's too. A left join that finds a row in
  // quiet_sources makes is_open 1, meaning muted. The joins to messages and companies are strict,
  // so a source whose latest message is gone would vanish from the list.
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
  const counts = kindsFrom(call.db, call.user.id, { companyId, projectId })
  const list = counts.map(({ kind, unread }): MessageKind => ({
    id: kind,
    name: kindWith(kind).name,
    text: unread,
  }))
  // This is the newest message only as long as kindsFrom puts the kind with the newest one first.
  // Without messages it is 0.
  const last_id = counts[0]?.latest ?? 0
  const count = list.reduce((sum, { text }) => sum + Number(text), 0)
  // Just one half is ever filled: unread counts of 2 and 3 with a projectId give pro_count 5 and
  // com_count 0, and without one the reverse.
  return projectId
    ? { com_list: [], com_count: 0, pro_list: list, pro_count: count, last_id }
    : { com_list: list, com_count: count, pro_list: [], pro_count: 0, last_id }
}

/** The kinds of messages from a source, each with its newest. */
export function messageGroups(call: CallOf<'getApplicationMessage'>): MessageGroupList {
  const source = sourceIn(call)
  const wanted = call.params.id('sign')
  // A sign of 0 keeps all kinds; another keeps the one kind, and last_id below then follows that
  // kind alone.
  const counts = kindsFrom(call.db, call.user.id, source).filter(({ kind }) => !wanted || kind === wanted)
  const groups = counts.map(({ kind, unread, latest }): MessageGroup => {
    // The id comes from the counts just read, and the assertion relies on its message still being
    // there. This asks once for each kind.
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
  const base_info = { id: source_id, name: nameOf(call, source) }
  // Paging comes after all groups are built, so last_id is taken from the whole list and is the
  // same on each page.
  return { ...pageOf(groups, call.params), base_info, last_id: counts[0]?.latest ?? 0 }
}

function nameOf({ db }: Call, { companyId, projectId }: Source): string {
  // The project must also belong to the company, so an id from another company finds no name and
  // gives an empty string. The number of values has to follow the same branch as the statement.
  const place = db.get<{ name: string }>(
    projectId
      ? 'select project_name as name from projects where id = ? and company_id = ?'
      : 'select name from companies where id = ?',
    ...(projectId ? [projectId, companyId] : [companyId]),
  )
  return place?.name ?? ''
}
