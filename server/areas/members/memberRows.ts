import type {
  GroupEntry,
  MemberRecord,
  ProjectMemberRecord,
  RoleCode,
} from '../../../src/service/types/member'
import type { WantedPage } from '../../../src/service/types/place'
import type { CompanySide } from '../../core/access'
import type { Database, Value } from '../../core/database'
import type { Call } from '../../core/family'
import { paged, type Paged } from '../../core/paging'

type Department = { id: number; name: string }

/** A member of a company as the database gives it. */
export interface MemberRow extends Omit<
  MemberRecord,
  'department_list' | 'label' | keyof ReturnType<typeof roleTexts> | 'visit_content'
> {
  email: string
  /** JSON text. */
  departments: string
}

export interface ProjectMemberRow extends MemberRow {
  project_member_id: number
  /** JSON text. */
  groups: string
}

/** Company members m, who are the users u. ?2 is a project department, or 0 for the highest role in any. */
const columns = `
  m.id as member_id, u.id as user_id, u.username, u.avatar, coalesce(u.mobile, '') as mobile, u.email,
  m.auth, m.project_team_auth, m.board_auth, u.password <> '' as is_join, m.role as c_identity,
  coalesce((
    select min(r.role) from project_members r join projects p on p.id = r.project_id
    where r.user_id = m.user_id and r.role > 0 and p.company_id = m.company_id and ?2 in (0, p.id)
  ), 0) as p_identity,
  (
    select json_group_array(json_object('id', id, 'name', name)) from (
      select d.id, d.name from department_members x join departments d on d.id = x.department_id
      where x.member_id = m.id order by d.id
    )
  ) as departments`

export const companyMembers = {
  columns: `m.job, ${columns}`,
  from: 'company_members m join users u on u.id = m.user_id where m.company_id = ?1',
}

export const projectMembers = {
  columns: `t.id as project_member_id, t.job, ${columns}, (
    select json_group_array(json_object('group_id', id, 'name', name)) from (
      select g.id, g.name from project_group_members x join project_groups g on g.id = x.group_id
      where x.project_member_id = t.id order by g.id
    )
  ) as groups`,
  from: `project_members t join users u on u.id = t.user_id
    join company_members m on m.user_id = t.user_id and m.company_id = ?1 where t.project_id = ?2`,
}

export const byName = 'instr(u.username, ?3)'
const byNameOrNumber = `(${byName} or instr(u.mobile, ?3))`

/** Whether the caller's level in the address book, which is higher for less, reaches so far. */
const reaches =
  (level: 0 | 1) =>
  ({ db }: Call, { memberId }: CompanySide): boolean =>
    Boolean(db.get('select 1 from company_members where id = ? and (role > 0 or auth <= ?)', memberId, level))

export const seesDetails = reaches(0)
const seesNumbers = reaches(1)

/** A call that lists members; a project department that it names is the one whose roles count. */
type MemberQuery = Call<keyof WantedPage | 'project_id'>

/** By name, and by number for those who may see them. */
export function searchCompanyMembers(
  call: MemberQuery,
  at: CompanySide,
  keyword: string,
): Paged<MemberRecord> {
  return listCompanyMembers(call, at, seesNumbers(call, at) ? byNameOrNumber : byName, keyword)
}

/** Those who meet a condition, whose values begin with ?3; whoever runs the company comes first. */
export function listCompanyMembers(
  call: MemberQuery,
  at: CompanySide,
  condition: string,
  ...values: Value[]
): Paged<MemberRecord> {
  const page = paged<MemberRow>(call.db, call.params, {
    columns: companyMembers.columns,
    from: `${companyMembers.from} and ${condition}`,
    order: 'm.role = 0, m.role, m.id',
    values: [at.companyId, call.params.id('project_id'), ...values],
  })
  const hasNumbers = seesNumbers(call, at)
  return { ...page, data: page.data.map((row) => memberRecord(hasNumbers ? row : { ...row, mobile: '' })) }
}

export interface Team {
  companyId: number
  projectId: number
}

export function searchProjectMembers(
  call: Call<keyof WantedPage>,
  team: Team,
  keyword: string,
): Paged<ProjectMemberRecord> {
  return listProjectMembers(call, team, byNameOrNumber, keyword)
}

/** Those who meet a condition, whose values begin with ?3; whoever runs the project department comes first. */
export function listProjectMembers(
  call: Call<keyof WantedPage>,
  { companyId, projectId }: Team,
  condition: string,
  ...values: Value[]
): Paged<ProjectMemberRecord> {
  const page = paged<ProjectMemberRow>(call.db, call.params, {
    columns: projectMembers.columns,
    from: `${projectMembers.from} and ${condition}`,
    order: 't.role = 0, t.role, t.id',
    values: [companyId, projectId, ...values],
  })
  return { ...page, data: page.data.map(projectMemberRecord) }
}

function projectMemberRecord({ groups, ...member }: ProjectMemberRow): ProjectMemberRecord {
  return {
    ...memberRecord(member),
    group_list: groupsOf(groups),
    is_super_admin: member.p_identity === 1 ? 1 : 0,
    is_admin: member.p_identity === 2 ? 1 : 0,
  }
}

/** Job and departments in one line, by the user ids of members. */
export function labelsOf(db: Database, companyId: number, userIds: number[]): Map<number, string> {
  const rows = db.all<MemberRow>(
    `select ${companyMembers.columns} from ${companyMembers.from}
       and ?2 = 0 and m.user_id in (select value from json_each(?3))`,
    companyId,
    0,
    JSON.stringify(userIds),
  )
  return new Map(rows.map((row) => [Number(row.user_id), memberRecord(row).label]))
}

export function memberRecord<Row extends MemberRow>({ departments, email, ...member }: Row) {
  const department_list = departmentsOf(departments).map(({ name }) => name)
  return {
    ...member,
    ...roleTexts(member),
    department_list,
    label: [member.job, department_list.join()].filter(Boolean).join(' | '),
  }
}

export const departmentsOf = (json: string) => JSON.parse(json) as Department[]
export const groupsOf = (json: string) => JSON.parse(json) as GroupEntry[]

export function roleTexts({ c_identity, p_identity }: { c_identity: RoleCode; p_identity: RoleCode }) {
  return {
    c_identity_cn: ['', '企业超管', '企业管理员'][c_identity]!,
    p_identity_cn: ['', '项目超管', '项目管理员'][p_identity]!,
    ...tagOf(c_identity, p_identity),
  }
}

function tagOf(companyRole: RoleCode, projectRole: RoleCode) {
  if (companyRole === 1) return { type_name: '企业超管', color: '#3F557C' }
  if (companyRole === 2) return { type_name: '管理员', color: '#155DDD' }
  return projectRole === 1 ? { type_name: '项目超管', color: '#0BAE0B' } : { type_name: '', color: '' }
}
