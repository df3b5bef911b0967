import type { InProject } from '../../../src/service/types/place'
import { companyOf, SUPER_ADMIN, type CompanySide } from '../../core/access'
import type { Call } from '../../core/family'
import { projectRoleOf } from '../../core/memberships'
import { forbid, refuse } from '../../core/reply'
import type { Team } from './memberRows'

/** The caller, who must run the company. */
export function companyAdminOf(call: Call<'company_id'>): CompanySide {
  const at = companyOf(call)
  return at.companyRole ? at : refuse('只有企业管理员可以管理成员和部门')
}

const HIDDEN = 2

/** The caller, to whom the company's address book must not be closed. */
export function requireAddressBook(call: Call<'company_id'>): CompanySide {
  const at = companyOf(call)
  const { auth } = call.db.get<{ auth: number }>(
    'select auth from company_members where id = ?',
    at.memberId,
  )!
  return auth === HIDDEN && at.companyRole !== SUPER_ADMIN ? refuse('您暂无权限查看企业通讯录') : at
}

/** A project department whose people the caller may see: from inside, or from the company's address book. */
export function teamOf(call: Call<keyof InProject>): CompanySide & Team {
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

/** A project department whose team the caller may add to and arrange in groups. */
export function ledTeamOf(call: Call<keyof InProject>): CompanySide & Team {
  const at = teamOf(call)
  const leads = at.companyRole || projectRoleOf(call, at, at.projectId)
  return leads ? at : refuse('只有企业或项目部管理员可以管理团队')
}
