/*
 * Answers queries for company members, project members, departments and outside contacts, and sets
 * up the table of the contacts. Each operation first settles the company or project from the call
 * and limits its query to that, so a member id from another company finds nobody. The queries for
 * members share memberColumns and so have to number their placeholders alike: ?1 is the company,
 * ?2 the project or 0, and their own values start at ?3.
 */
import type {
  DepartmentRecord,
  ExternalContactRecord,
  MemberCard,
  MemberProject,
  MemberRecord,
  ProjectMemberCard,
  ProjectMemberRecord,
} from '../../src/service/types/member'
import { companyOf, projectOf, SUPER_ADMIN, type CompanySide } from '../core/access'
import type { Call, Family, Operation } from '../core/family'
import { paged, type Paged } from '../core/paging'
import { forbid, refuse } from '../core/reply'

const OPEN = 0

/** A member m of the company, who is the user u; ?2 is a project department or 0 for all of the company's. */
const memberColumns = `
  m.id as member_id, u.id as user_id, u.username, u.avatar, coalesce(u.mobile, '') as mobile, m.job,
  m.auth, m.project_team_auth, m.board_auth, u.password <> '' as is_join, m.role as c_identity,
  coalesce((
    select min(r.role) from project_members r join projects p on p.id = r.project_id
    where r.user_id = m.user_id and r.role > 0 and p.company_id = m.company_id and ?2 in (0, p.id)
  ), 0) as p_identity,
  (
    select json_group_array(json_object('id', id, 'name', name)) from (
      select d.id, d.name from department_members x join departments d on d.id = x.department_id
      where x.member_id = m.id order by d.sort, d.id
    )
  ) as departments`

/**
 * A row as memberColumns yields it. The departments are still JSON text, '[]' for a member without
 * any, and the omitted fields aren't among the columns, so they have to be made from the row.
 */
interface MemberRow extends Omit<MemberRecord, 'department_list' | 'c_identity_cn' | 'p_identity_cn'> {
  departments: string
}

/**
 * The id of the membership in the project, as opposed to member_id, which is that in the company.
 */
interface ProjectMemberRow extends MemberRow {
  project_member_id: number
}

/** The people of a company and of its project departments, for address books and pickers. */
export const membersFamily: Family = {
  tables: `
    create table if not exists external_contacts (
      id integer primary key,
      project_id integer not null references projects on delete cascade,
      -- 1 another party of the construction, 2 a supplier, 3 a crew, 4 others
      type integer not null,
      username text not null,
      mobile text not null,
      email text not null default '',
      company_name text not null default '',
      job text not null default '',
      avatar text not null default ''
    );
    create index if not exists external_contacts_of_project on external_contacts (project_id);
  `,

  operations: {
    'POST /api/company/getCompanyMember': (call) => {
      const { companyId } = companyOf(call)
      return mapped(searchMembers(call, companyId), memberOf)
    },

    'POST /api/company/getMemberInfo': (call): MemberCard => {
      const at = companyOf(call)
      // With 0 for ?2, p_identity looks at all project departments of the company and takes the
      // lowest role above 0: roles 3 and 2 give 2, no role gives 0.
      const member = call.db.get<MemberRow & { email: string }>(
        `select ${memberColumns}, u.email from company_members m join users u on u.id = m.user_id
         where m.company_id = ?1 and m.id = ?3`,
        at.companyId,
        0,
        call.params.id('member_id'),
      )
      return cardOf(call, at, member ?? refuse('该成员已不在企业中'))
    },

    ...forPaths(['POST /api/company/getProjectMember', 'POST /api/auth/getProjectMemberList'], (call) => {
      const { companyId, projectId } = teamOf(call)
      return mapped(searchProjectMembers(call, companyId, projectId), projectMemberOf)
    }),

    'POST /api/project/getProjectMemberInfo': (call): ProjectMemberCard => {
      const at = teamOf(call)
      // The inner join with company_members leaves out anyone who is in the project but not in the
      // company. t.job has the same name as the m.job in memberColumns and must stay after it, so
      // that the job in the project is the one that counts.
      const member = call.db.get<ProjectMemberRow & { email: string }>(
        `select ${memberColumns}, t.id as project_member_id, t.job, u.email
         from project_members t join company_members m on m.user_id = t.user_id and m.company_id = ?1
         join users u on u.id = t.user_id where t.project_id = ?2 and t.id = ?3`,
        at.companyId,
        at.projectId,
        call.params.id('project_member_id'),
      )
      if (!member) refuse('该成员已不在项目部中')
      // The id comes after the spread, so it is the project membership's id whatever cardOf puts
      // there.
      return { ...cardOf(call, at, member), id: member.project_member_id }
    },

    'POST /api/company/departmentList': (call) => {
      const { companyId } = companyOf(call)
      // instr gives 1 for an empty search text, so without one all departments of the company are
      // listed. Unlike with `like`, % and _ in the text stand for themselves.
      return paged<DepartmentRecord>(call.db, call.params, {
        columns: `id, company_id, name, (select count(*) from department_members where department_id = d.id) as num`,
        from: 'departments d where company_id = ? and instr(name, ?)',
        order: 'sort, id',
        values: [companyId, call.params.text('department_name').trim()],
      })
    },

    'POST /api/project/getExternalMemberList': (call) => {
      const { projectId } = projectOf(call)
      return paged<ExternalContactRecord>(call.db, call.params, {
        columns: 'id as external_id, type, username, mobile, email, company_name, job, avatar',
        from: 'external_contacts where project_id = ? and instr(username, ?)',
        order: 'id',
        values: [projectId, call.params.text('keyword').trim()],
      })
    },
  },
}
