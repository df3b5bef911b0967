/*
 * Answers the three ways of reading notices: the list of a project department, one notice in full,
 * and the hits of a search. The lists leave filtering and order to SQL through paged and then
 * shape the rows. Opening a single notice also marks its messages as read, which is what the
 * list's is_read looks at.
 */
import type { FileTag } from '../../../../src/service/types/fileTag'
import type { NoticeDetail, NoticeRecord } from '../../../../src/service/types/notice'
import type { NoticeHit } from '../../../../src/service/types/search'
import { projectOf, workspaceOf, type Workspace } from '../../../core/access'
import { stateOf } from '../../../core/changes'
import type { CallOf } from '../../../core/family'
import { paged, type Paged } from '../../../core/paging'
import { readJson } from '../../../core/params'
import { isAllowed, refuse } from '../../../core/reply'
import { showTime } from '../../../core/time'
import { followOf } from '../follows'
import { readAbout } from '../marks'
import { findNotice, requireChange, typeName, type Notice } from './notice'

/** Unread are those whose message is: whoever has joined later owes nothing. */
export function listNotices(call: CallOf<'getProjectMessageList'>): Paged<NoticeRecord> {
  const { projectId } = projectOf(call)
  // The two values fill the question marks in from; the user id is written straight into columns
  // so that it doesn't shift them. A user with no message about a notice gets is_read 1. The line
  // break between title and content keeps a keyword from matching across the seam, and an empty
  // keyword matches every row, as instr then gives 1.
  const page = paged<Omit<NoticeRecord, 'createtime_str'> & { created_at: number }>(call.db, call.params, {
    columns: `n.id, n.type, n.title, n.created_at, coalesce(u.username, '') as username,
      not exists (select 1 from messages where record_id = n.id and user_id = ${call.user.id} and not is_read) as is_read`,
    from: `notices n left join users u on u.id = n.created_by
      where n.project_id = ? and instr(lower(n.title || char(10) || n.content), lower(?))`,
    values: [projectId, call.params.text('keyword').trim()],
    order: 'n.id desc',
  })
  // created_at is taken out of each row, so only the formatted time goes to the app.
  return {
    ...page,
    data: page.data.map(({ created_at, ...notice }) => ({ ...notice, createtime_str: showTime(created_at) })),
  }
}

/** Whoever opens a notice has read it. */
export function noticeDetails(call: CallOf<'getProjectMessageDetail'>): NoticeDetail {
  const { db, user } = call
  // This comes first: an id that isn't found ends the call here, before anything is marked as
  // read.
  const notice = noticeIn(call)
  const { id, type, title, content, images, files, created_by, created_at } = notice
  readAbout(call, id)
  const author = db.get<{ username: string; mobile: string | null }>(
    'select username, mobile from users where id = ?',
    created_by,
  )
  // is_edit runs the very check that saving runs and turns its refusal into 0, so the two can't
  // drift apart. Empty parts of images are dropped: 'a,,b' gives a and b. An author who is gone
  // leaves empty strings for name and mobile.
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
    is_edit: isAllowed(() => requireChange(call, notice)) ? 1 : 0,
    updatetime: stateOf(db, id),
  }
}

function noticeIn(call: CallOf<'getProjectMessageDetail'>): Notice {
  const notice = findNotice(call.db, call.params.id('id')) ?? refuse('该通知不存在或已删除')
  workspaceOf(call, notice.project_id, notice.company_id)
  return notice
}

/** The notices of the project department that hold a text; on the company side, of all that the caller belongs to. */
export function searchNotices(
  call: CallOf<'searchAllDate'>,
  at: Workspace,
  keyword: string,
): Paged<NoticeHit> {
  // A projectId of 0 passes the test against (0, n.project_id) for all projects of the company,
  // while 7 passes for project 7 alone. The last condition then lets companyRole 1 see everything
  // and holds others to projects they are members of. With projectId 0, role 2 and membership in
  // project 5 but not 8, only the notices of 5 are found. The values must stay in the order of the
  // question marks.
  return paged<NoticeHit>(call.db, call.params, {
    columns: 'n.id, n.title, n.project_id, c.name as company_name, p.project_name',
    from: `notices n join companies c on c.id = n.company_id join projects p on p.id = n.project_id
      where n.company_id = ? and ? in (0, n.project_id) and instr(lower(n.title || char(10) || n.content), lower(?))
        and (? or exists (select 1 from project_members where project_id = n.project_id and user_id = ?))`,
    values: [at.companyId, at.projectId, keyword, at.companyRole === 1, call.user.id],
    order: 'n.id desc',
  })
}
