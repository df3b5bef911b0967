/*
 * Finds applications for the list pages and for exports with one shared query. queryOf turns the
 * parameters into columns, tables, order and values, either for the records of a template or for
 * one list of the caller. listedApplications takes a page of that, allApplications yields the
 * whole in parts. The rows stay raw until applicationRow makes them fit for the app.
 */
import { setImmediate } from 'node:timers/promises'
import type { ApplicationFilter, ApprovalListRow } from '../../../../src/service/types/approvalApplication'
import type { ApprovalControl } from '../../../../src/service/types/approvalControl'
import type { Call, CallOf } from '../../../core/family'
import { paged } from '../../../core/paging'
import { refuse } from '../../../core/reply'
import { dawnOf, now, showTime } from '../../../core/time'
import { approvalPlaceOf } from '../access'
import { managedTemplate } from '../templates/template'
import { OWN } from './entries'

type FilterCall = Call<keyof ApplicationFilter>

/**
 * A row as it is selected: label_list is still JSON text and created_at a number of seconds.
 */
export interface ListedApplication extends Omit<ApprovalListRow, 'createtime' | 'label_list'> {
  company_id: number
  code: string
  created_at: number
  label_list: string
}

/**
 * The project department where an application started, for a join `p`; empty for the headquarters. The names of those that
 * were dissolved earlier weren't kept.
 */
export const originName = (projectId: string) =>
  `coalesce(p.project_name, (select project_name || '（已解散）' from dissolved_projects where id = ${projectId}),
     iif(${projectId}, '已解散的项目部', ''))`

const columns = `
  a.examine_id, a.id, a.code, a.status, a.user_id, u.username, a.template_id, a.template_name,
  a.company_id, c.name as company_name, a.project_id, ${originName('a.project_id')} as project_name,
  a.created_at, a.label_list`

/**
 * A left join for projects, since headquarters and dissolved projects have no row there and would
 * otherwise drop out.
 */
const tables = `
  join users u on u.id = a.user_id join companies c on c.id = a.company_id left join projects p on p.id = a.project_id`

/** What the lists of the caller and the records of a template are narrowed by; empty values don't narrow. */
const filters = `
  ?1 in (0, a.company_id) and ?2 in (0, a.project_id) and ?3 in (0, a.user_id) and (?4 = '' or a.status = ?4)
  and (?5 = '[]' or a.template_id in (select value from json_each(?5)))
  and (?6 = '' or instr(
    lower(a.template_name || char(10) || u.username || char(10) || a.code || char(10) || a.words), lower(?6)))`

const PART = 500
const A_MINUTE = 60
const SUBMITTED = 2
const A_DAY = 24 * 3600

/** The page of a list that the call asks for, the latest first. */
export const listedApplications = (call: CallOf<'getExamineList'>) =>
  paged<ListedApplication>(call.db, call.params, queryOf(call))

/** The list whole, however long it is, in parts between which others get their turn. */
export async function* allApplications(call: FilterCall): AsyncGenerator<ListedApplication[]> {
  // The ids are taken first, which fixes the order and the parts while others write in between.
  // Each part is still filtered again, so an application that has left the list meanwhile is
  // missing. 1200 ids give parts of 500, 500 and 200.
  const { columns, from, order, values } = queryOf(call)
  const ids = call.db.all<{ id: number }>(`select a.id from ${from} order by ${order}`, ...values)
  // Takes the number after the last value: ?9 for the records of a template with their 8 values,
  // ?11 for a list of the caller with 10. It is appended with "and", so each "from" has to end
  // inside its where clause.
  const isIn = `a.id in (select value from json_each(?${values.length + 1}))`
  for (let start = 0; start < ids.length; start += PART) {
    const part = JSON.stringify(ids.slice(start, start + PART).map(({ id }) => id))
    yield call.db.all(`select ${columns} from ${from} and ${isIn} order by ${order}`, ...values, part)
    await setImmediate()
  }
}

function queryOf(call: FilterCall) {
  const { params, user } = call
  const time_type = params.number('time_type')
  // Both ends are included, the last one up to the final second of its day: a dawn of 86400 gives
  // 172799. Without an end, a day is taken off first so that adding it again stays within exact
  // integers.
  const range = [
    dawnOf(params.text('starttime') || params.text('createtime')) ?? 0,
    (dawnOf(params.text('endtime')) ?? Number.MAX_SAFE_INTEGER - A_DAY) + A_DAY - 1,
  ]
  // The order is that of ?1 to ?8 in the conditions; ?9 and ?10 follow for the lists of the
  // caller.
  const values = [
    params.id('company_id'),
    params.id('project_id'),
    params.id('applicat_user_id'),
    params.text('status'),
    JSON.stringify(params.ids('template_id')),
    params.text('keyword').trim(),
    ...range,
  ]
  // These rows come without an entry, so is_read is a constant and the time can only be that of
  // creation.
  if (params.number('is_examine_log')) {
    managedTemplate(call, params.id('template_id'))
    return {
      columns: `${columns}, 1 as is_read`,
      from: `approval_applications a ${tables} where ${filters} and a.created_at between ?7 and ?8`,
      order: 'a.created_at desc, a.id desc',
      values,
    }
  }
  // His own applications may be listed across companies; for the other lists a company is
  // required, as 0 would otherwise not narrow.
  const isOwn = params.number('is_my_examine') === 1
  if (!isOwn)
    approvalPlaceOf(call, params.id('company_id') || refuse('请先选择企业'), params.id('project_id'))
  const time = time_type === SUBMITTED ? 'a.created_at' : 'e.at'
  // The membership condition hides the applications of companies that the user has left, though
  // his entries remain.
  return {
    columns: `${columns}, e.is_read`,
    from: `approval_entries e join approval_applications a on a.id = e.application_id ${tables}
      where e.user_id = ?9 and e.list = ?10 and ${filters} and ${time} between ?7 and ?8
        and exists (select 1 from company_members where company_id = a.company_id and user_id = e.user_id)`,
    order: 'e.at desc, a.id desc',
    values: [...values, user.id, isOwn ? OWN : params.number('type')],
  }
}

/**
 * Takes code out of the answer; it is selected but not part of the row. An age of 59 seconds still
 * reads as just now, 60 shows the time.
 */
export function applicationRow({ created_at, label_list, code, ...row }: ListedApplication): ApprovalListRow {
  return {
    ...row,
    createtime: now() - created_at < A_MINUTE ? '刚刚' : showTime(created_at),
    label_list: JSON.parse(label_list) as ApprovalControl[],
  }
}
