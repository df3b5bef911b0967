import type {
  DepartmentRecord,
  ExternalContactRecord,
  MemberCard,
  MemberProject,
  ProjectMemberCard,
} from '../../../src/service/types/member'
import { companyOf, projectOf, type CompanySide } from '../../core/access'
import type { Call, Family } from '../../core/family'
import { paged } from '../../core/paging'
import { forbid, refuse } from '../../core/reply'
import {
  companyMembers,
  departmentsOf,
  projectMembers,
  roleTexts,
  searchCompanyMembers,
  searchProjectMembers,
  seesDetails,
  type MemberRow,
  type ProjectMemberRow,
} from './memberRows'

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
    getCompanyMember: (call) => searchCompanyMembers(call, companyOf(call), keywordOf(call)),

    getMemberInfo: (call): MemberCard => {
      const at = companyOf(call)
      const member = call.db.get<MemberRow>(
        `select ${companyMembers.columns} from ${companyMembers.from} and m.id = ?3`,
        at.companyId,
        0,
        call.params.id('member_id'),
      )
      return cardOf(call, at, member ?? refuse('该成员已不在企业中'))
    },

    getProjectMember: teamList,
    getProjectMemberList: teamList,

    getProjectMemberInfo: (call): ProjectMemberCard => {
      const at = teamOf(call)
      const member = call.db.get<ProjectMemberRow>(
        `select ${projectMembers.columns} from ${projectMembers.from} and t.id = ?3`,
        at.companyId,
        at.projectId,
        call.params.id('project_member_id'),
      )
      if (!member) refuse('该成员已不在项目部中')
      return { ...cardOf(call, at, member), id: member.project_member_id }
    },

    departmentList: (call) =>
      paged<DepartmentRecord>(call.db, call.params, {
        columns: `id, company_id, name, (select count(*) from department_members where department_id = d.id) as num`,
        from: 'departments d where company_id = ? and instr(name, ?)',
        order: 'sort, id',
        values: [companyOf(call).companyId, call.params.text('department_name').trim()],
      }),

    getExternalMemberList: (call) =>
      paged<ExternalContactRecord>(call.db, call.params, {
        columns: 'id as external_id, type, username, mobile, email, company_name, job, avatar',
        from: 'external_contacts where project_id = ? and instr(username, ?)',
        order: 'id',
        values: [projectOf(call).projectId, keywordOf(call)],
      }),
  },
}

const keywordOf = (call: Call) => call.params.text('keyword').trim()

function teamList(call: Call) {
  const { companyId, projectId } = teamOf(call)
  return searchProjectMembers(call, companyId, projectId, keywordOf(call))
}

/** A project department whose people the caller may see: from inside, or from the company's address book. */
function teamOf(call: Call): CompanySide & { projectId: number } {
  const at = companyOf(call)
  const projectId = call.params.id('project_id') || refuse('请先选择项目部')
  const seen = call.db.get(
    `select 1 from company_members m join projects p on p.company_id = m.company_id and p.id = ?
     where m.id = ? and (m.role > 0 or m.project_team_auth = 0
       or exists (select 1 from project_members where project_id = p.id and user_id = m.user_id))`,
    projectId,
    at.memberId,
  )
  return seen ? { ...at, projectId } : forbid()
}

/** Refused to those who see only the names in the address book, unless the card is their own. */
function cardOf(call: Call, at: CompanySide, { departments, ...member }: MemberRow): MemberCard {
  const { db, user } = call
  if (!seesDetails(call, at) && member.user_id !== user.id) forbid('您暂无权限查看成员详情')
  return {
    ...member,
    ...roleTexts(member),
    department_list: departmentsOf(departments),
    project_list: db.all<MemberProject>(
      `select p.id as project_id, m.id as project_member_id, p.project_name, p.logo,
         coalesce(u.username, '') as username, coalesce(u.id, 0) as super_admin_id
       from project_members m join projects p on p.id = m.project_id
       left join project_members s on s.project_id = p.id and s.role = 1
       left join users u on u.id = s.user_id
       where m.user_id = ? and p.company_id = ? order by m.id`,
      member.user_id,
      at.companyId,
    ),
  }
}
