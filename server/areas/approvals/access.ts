import type { RoleCode } from '../../../src/service/types/member'
import { companyOf, SUPER_ADMIN, workspaceOf, type Place, type Workspace } from '../../core/access'
import type { Call } from '../../core/family'
import { forbid, refuse } from '../../core/reply'

/** As workspaceOf; those who run the company also reach the project departments to which they don't belong. */
export function approvalPlaceOf(call: Call, companyId: number, projectId = 0): Workspace {
  const company = companyOf(call, companyId)
  if (!projectId || !company.companyRole) return workspaceOf(call, projectId, companyId)
  const project = call.db.get<{ member: number; role: RoleCode }>(
    `select coalesce(m.id, 0) as member, coalesce(m.role, 0) as role from projects p
     left join project_members m on m.project_id = p.id and m.user_id = ?
     where p.id = ? and p.company_id = ?`,
    call.user.id,
    projectId,
    companyId,
  )
  if (!project) forbid('该项目部不存在')
  return { ...company, projectId, projectMemberId: project.member, projectRole: project.role }
}

/** Where somebody applies: everybody may ask any project department of the company for something. */
export function applicantPlaceOf(call: Call, companyId: number, projectId = 0): Place {
  const place = { company_id: companyOf(call, companyId).companyId, project_id: projectId }
  const isOurs = 'select 1 from projects where id = ? and company_id = ?'
  return !projectId || call.db.get(isOurs, projectId, companyId) ? place : forbid('该项目部不存在')
}

/** Who sets the rules there. A project department has its own people for that. */
export const managesApprovals = (at: Workspace): boolean =>
  at.companyRole === SUPER_ADMIN || (at.projectId ? at.projectRole : at.companyRole) > 0

export function requireManager(at: Workspace): Workspace {
  return managesApprovals(at) ? at : refuse('您暂无权限，请联系管理员')
}
