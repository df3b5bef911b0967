/*
 * Reads work reports: a list of those written or received, one report in full, and the count of
 * unread ones. List and details share the same columns, tables and shownRow, so a report looks
 * alike in both. Whether it is read is kept per receiver in report_receivers; opening the details
 * can set that mark, and countUnread counts the rows without it.
 */
import type { ReportRow, WorkReportRecord } from '../../../src/service/types/report'
import { workspaceOf } from '../../core/access'
import { stateOf } from '../../core/changes'
import type { Database, Value } from '../../core/database'
import type { CallOf } from '../../core/family'
import { paged, type Paged } from '../../core/paging'
import { showTime } from '../../core/time'
import { followOf } from '../messages/follows'
import { readAbout } from '../messages/marks'
import { annexOf } from '../records/annex'
import { reportWith } from './report'

/**
 * Any other status lists what the person has received.
 */
const WRITTEN = 1

/**
 * What the query gives before shownRow: the time as a number, the receivers as JSON text and the
 * project's name and logo side by side.
 */
interface Row extends Omit<ReportRow, 'createtime' | 'receive_user_list' | 'project_department'> {
  id: number
  created_at: number
  receivers: string
  project_name: string
  logo: string
}

/**
 * ?1 must be the person who reads. Someone who isn't a receiver, such as the author, has no row
 * there, and coalesce then counts the report as read. Receivers come in the order in which their
 * rows were added.
 */
const columns = `r.id, r.title, r.created_at, r.project_id, p.project_name, p.logo,
  coalesce(u.username, '') as username, coalesce(u.avatar, '') as avatar,
  coalesce((select is_read from report_receivers where report_id = r.id and user_id = ?1), 1) as is_read,
  (select json_group_array(json_object('id', u.id, 'username', u.username, 'avatar', u.avatar) order by x.rowid)
   from report_receivers x join users u on u.id = x.user_id where x.report_id = r.id) as receivers`

const tables = 'reports r join projects p on p.id = r.project_id left join users u on u.id = r.user_id'

/**
 * The four raw values are taken out by name, so the rest can be passed on without them.
 */
function shownRow({ created_at, receivers, project_name, logo, ...row }: Row): ReportRow {
  return {
    ...row,
    createtime: showTime(created_at),
    receive_user_list: JSON.parse(receivers) as ReportRow['receive_user_list'],
    project_department: { project_name, logo },
  }
}

export function listReports(call: CallOf<'getReportList'>): Paged<ReportRow> {
  const { db, params, user } = call
  const { companyId, projectId } = workspaceOf(call)
  const isWritten = params.number('status') === WRITTEN
  // Bound by position: ?1 person, ?2 company, ?3 project, ?4 author and ?5 keyword. The author is
  // given by the id of a company membership, which the query turns into a user id; 0 means any
  // author.
  const values: Value[] = [user.id, companyId, projectId, params.id('user_id'), params.text('keyword').trim()]
  // The test for an empty keyword is needed, because an author missing from users makes the joined
  // text null, and no search in it succeeds. The line breaks keep a word from matching across
  // title, content and name. Project 0 stands for the whole company.
  const page = paged<Row>(db, params, {
    columns,
    from: `${tables}
      where ${isWritten ? 'r.user_id = ?1' : 'r.id in (select report_id from report_receivers where user_id = ?1)'}
        and r.company_id = ?2 and ?3 in (0, r.project_id)
        and (?4 = 0 or r.user_id = (select user_id from company_members where id = ?4))
        and (?5 = '' or instr(lower(r.title || char(10) || r.content || char(10) || u.username), lower(?5)))`,
    order: 'r.id desc',
    values,
  })
  return { ...page, data: page.data.map(shownRow) }
}

export function reportDetails(call: CallOf<'getReportInfo'>): WorkReportRecord {
  const { db, params, user } = call
  // reportWith comes before the mark and the queries below, which don't check access themselves.
  const { id, user_id, content, attachment } = reportWith(call, params.id('id'))
  // Done before the row is read, so that is_read in the answer already shows the new mark. For
  // somebody who isn't a receiver the update changes nothing.
  if (params.number('update_read') === 1) {
    db.run('update report_receivers set is_read = 1 where report_id = ? and user_id = ?', id, user.id)
    readAbout(call, id)
  }
  const row = shownRow(db.get<Row>(`select ${columns} from ${tables} where r.id = ?2`, user.id, id)!)
  // A missing author gives no row and a missing number gives '', so mobile ends up as text either
  // way.
  const author = db.get<{ mobile: string }>(
    `select coalesce(mobile, '') as mobile from users where id = ?`,
    user_id,
  )
  const { pictures, files } = annexOf(attachment)
  // The project's name and logo appear twice, within project_department and directly in the
  // record; the time likewise, as createtime and time.
  return {
    ...row,
    ...row.project_department,
    user_id,
    time: row.createtime,
    content,
    mobile: author?.mobile ?? '',
    attachment,
    file: files,
    images_arr: pictures,
    focus_id: followOf(db, user.id, id) || 0,
    updatetime: stateOf(db, id),
  }
}

/**
 * Counts for the person as receiver; projectId 0 takes in every project department of the company.
 */
export function countUnread(
  db: Database,
  userId: number,
  { companyId, projectId }: { companyId: number; projectId: number },
): number {
  // The reports are joined for their company and project, which the rows of receivers are not
  // asked for.
  const row = db.get<{ count: number }>(
    `select count(*) as count from report_receivers x join reports r on r.id = x.report_id
     where x.user_id = ? and not x.is_read and r.company_id = ? and ? in (0, r.project_id)`,
    userId,
    companyId,
    projectId,
  )
  return row?.count ?? 0
}
