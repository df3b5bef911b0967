/*
 * Stores the notices of project departments and sends word of them through messages. Publishing
 * and changing both end in `announce`, which notes the operation and hands the news to `tellDeed`.
 * There is no read mark on a notice: the list derives it from the caller's unread messages, and
 * opening a notice settles those. Reading and changing a single notice goes through `workspaceOf`
 * with the notice's own project and company, which turns away callers who don't belong there.
 */
import type { FileTag } from '../../../src/service/types/fileTag'
import type { NoticeDetail, NoticeRecord } from '../../../src/service/types/notice'
import type { NoticeHit } from '../../../src/service/types/search'
import { projectOf, workspaceOf, type Place, type Workspace } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call, CallOf, Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { paged, type Paged } from '../../core/paging'
import { readJson } from '../../core/params'
import { done, refuse, type Reply } from '../../core/reply'
import { now, showTime } from '../../core/time'
import { noteOperation } from '../records/operationRecords'
import { followOf } from './follows'
import { readAbout } from './marks'
import { tellDeed } from './tell'

interface Notice extends Place {
  id: number
  /** 1 通知, 2 公告 */
  type: number
  title: string
  content: string
  images: string
  files: string
  created_by: number
  created_at: number
}

/**
 * Takes every type but 1 as 公告, which holds because `saveNotice` and the table's check admit just
 * 1 and 2.
 */
const typeName = (type: number) => (type === 1 ? '通知' : '公告')

/** What a project department publishes to its members. */
export const noticesFamily: Family = {
  tables: `
    create table if not exists notices (
      id integer primary key,
      company_id integer not null references companies on delete cascade,
      project_id integer not null references projects on delete cascade,
      type integer not null check (type in (1, 2)),
      title text not null,
      content text not null,
      -- The addresses of pictures, joined by commas, and tagged files in JSON.
      images text not null default '',
      files text not null default '',
      created_by integer not null,
      created_at integer not null
    );
    create index if not exists notices_of_project on notices (project_id, id);
    create index if not exists notices_of_company on notices (company_id);
  `,
  // `workspaceOf` is called for its refusal alone. An unknown id gives an empty result, not a
  // refusal.
  seeRecord(call, id) {
    const notice = findNotice(call.db, id)
    if (notice) workspaceOf(call, notice.project_id, notice.company_id)
    return notice
  },
  // Has no caller and so checks no access; `listFollows` does that separately.
  nameRecord(db, id) {
    const notice = findNotice(db, id)
    return notice && { title: '通知公告', name: notice.title }
  },
  operations: {
    getProjectMessageList: listNotices,
    getProjectMessageDetail: noticeDetails,
    createProjectMessage: saveNotice,
  },
}

/**
 * Checks no access either, so whoever shows or changes what it finds has to call `workspaceOf`
 * first.
 */
const findNotice = (db: Database, id: number) => db.get<Notice>('select * from notices where id = ?', id)

/** Unread are those whose message is: who has joined later owes nothing. */
function listNotices(call: CallOf<'getProjectMessageList'>): Paged<NoticeRecord> {
  const { projectId } = projectOf(call)
  // The line break between title and content keeps a keyword from matching across the two: 停水
  // followed by 明早 is not found by 水明. An empty keyword matches every notice.
  const page = paged<Omit<NoticeRecord, 'createtime_str'> & { created_at: number }>(call.db, call.params, {
    columns: `n.id, n.type, n.title, n.created_at, coalesce(u.username, '') as username,
      not exists (select 1 from messages where record_id = n.id and user_id = ${call.user.id} and not is_read) as is_read`,
    from: `notices n left join users u on u.id = n.created_by
      where n.project_id = ? and instr(lower(n.title || char(10) || n.content), ?)`,
    values: [projectId, call.params.text('keyword').trim().toLowerCase()],
    order: 'n.id desc',
  })
  return {
    ...page,
    data: page.data.map(({ created_at, ...notice }) => ({ ...notice, createtime_str: showTime(created_at) })),
  }
}

/** Whoever opens a notice has read it. */
function noticeDetails(call: CallOf<'getProjectMessageDetail'>): NoticeDetail {
  const { db, user } = call
  // Has to come before `readAbout`, so that a caller who is refused leaves his messages as they
  // were.
  const { id, type, title, content, images, files, created_by, created_at } = noticeIn(call)
  readAbout(call, id)
  const author = db.get<{ username: string; mobile: string | null }>(
    'select username, mobile from users where id = ?',
    created_by,
  )
  // The author may be gone, which leaves name and number empty. Splitting an empty `images` gives
  // one empty string, hence the filter.
  return {
    id,
    type,
    type_name: typeName(type),
    title,
    content,
    username: author?.username ?? '',
    mobile: author?.mobile ?? '',
    createtime: showTime(created_at),
    is_focus: followOf(db, user.id, id) ? 1 : 0,
    images_arr: images.split(',').filter(Boolean),
    file_arr: (readJson(files) ?? []) as FileTag[],
  }
}

function noticeIn(call: CallOf<'getProjectMessageDetail'>): Notice {
  const notice = findNotice(call.db, call.params.id('id')) ?? refuse('该通知不存在或已删除')
  workspaceOf(call, notice.project_id, notice.company_id)
  return notice
}

function saveNotice(call: CallOf<'createProjectMessage'>): Reply<{ id: number }> {
  const { db, params, user } = call
  const type = params.id('type')
  // Refused here with a message, before the table's check would fail the insert.
  if (type !== 1 && type !== 2) refuse('请选择类型')
  // The order of these keys matters: `changeNotice` passes the values to its placeholders by
  // position. Without files the field stays an empty string.
  const text = {
    type,
    title: params.required('title', '请输入主题'),
    content: params.required('content', '请输入内容'),
    images: params.text('images'),
    files: params.text('json_file') && JSON.stringify(params.list('json_file')),
  }
  // An empty id comes out as 0 and means a new notice.
  const known = params.id('id')
  if (known) {
    changeNotice(call, known, text)
    return done('修改成功', { id: known })
  }
  // Needed for new notices alone; a changed one stays in the project it was published in.
  const { companyId, projectId } = projectOf(call)
  const place = { company_id: companyId, project_id: projectId }
  return done('发布成功', { id: publishNotice({ db, user }, place, text) })
}

type NoticeText = Pick<Notice, 'type' | 'title' | 'content' | 'images' | 'files'>

/** Everybody in the project department is told. */
export function publishNotice(
  call: Pick<Call, 'db' | 'user'>,
  place: Place,
  text: NoticeText,
  at = now(),
): number {
  const { db, user } = call
  // The keys become column names, so each has to be a column of `notices`, and `place` may hold
  // nothing but its two ids.
  const row = { id: nextId(db), ...place, ...text, created_by: user.id, created_at: at }
  const names = Object.keys(row)
  db.run(
    `insert into notices (${names.join()}) values (${names.map(() => '?').join()})`,
    ...Object.values(row),
  )
  // Membership at this moment decides who is told; whoever joins later gets no message and sees
  // the notice as read.
  const members = db.all<{ user_id: number }>(
    'select user_id from project_members where project_id = ?',
    place.project_id,
  )
  announce(
    call,
    row,
    '发布了',
    members.map(({ user_id }) => user_id),
    at,
  )
  return row.id
}

function changeNotice(call: CallOf<'createProjectMessage'>, id: number, text: NoticeText): void {
  const notice = findNotice(call.db, id) ?? refuse('该通知不存在或已删除')
  // Refuses outsiders and also yields the roles that the next check needs.
  const at = workspaceOf(call, notice.project_id, notice.company_id)
  if (notice.created_by !== call.user.id && !at.projectRole && !at.companyRole) {
    refuse('只有发布人和管理员可以修改')
  }
  // Author and time of publication are kept, and with the id its place in the list.
  call.db.run(
    'update notices set type = ?, title = ?, content = ?, images = ?, files = ? where id = ?',
    ...Object.values(text),
    id,
  )
  // Merged so that the news carries the new type and title. The list of receivers is empty, yet
  // followers are still told.
  announce(call, { ...notice, ...text }, '修改了', [])
}

/** Keeps it and tells those concerned. */
function announce(
  call: Pick<Call, 'db' | 'user'>,
  { id, company_id, project_id, type, title }: Notice,
  deed: string,
  userIds: number[],
  at?: number,
): void {
  const place = { company_id, project_id }
  // For a new notice of type 1 this gives 发布了通知, used both for the record of operations and for
  // the message.
  const info = deed + typeName(type)
  noteOperation(call, place, id, info, at)
  tellDeed(call, { kind: '通知公告', id, place, name: title }, info, userIds, at)
}

/** The notices of the project department that hold a text; on the company side, of all that the caller belongs to. */
export function searchNotices(
  call: CallOf<'searchAllDate'>,
  at: Workspace,
  keyword: string,
): Paged<NoticeHit> {
  // Project 0 lets all projects of the company through, any other number just that one. Company
  // role 1 then sees them all; everybody else needs to be a member of the notice's project, even
  // when he searches within one.
  return paged<NoticeHit>(call.db, call.params, {
    columns: 'n.id, n.title, n.project_id, c.name as company_name, p.project_name',
    from: `notices n join companies c on c.id = n.company_id join projects p on p.id = n.project_id
      where n.company_id = ? and ? in (0, n.project_id) and instr(lower(n.title || char(10) || n.content), ?)
        and (? or exists (select 1 from project_members where project_id = n.project_id and user_id = ?))`,
    values: [at.companyId, at.projectId, keyword.toLowerCase(), at.companyRole === 1, call.user.id],
    order: 'n.id desc',
  })
}
