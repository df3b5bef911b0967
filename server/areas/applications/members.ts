import type { ApplicationMember, ApplicationRights } from '../../../src/service/types/application'
import type { MemberRecord } from '../../../src/service/types/member'
import type { CallOf, Family } from '../../core/family'
import type { Paged } from '../../core/paging'
import { listCompanyMembers, listProjectMembers } from '../members/memberRows'
import { allRights, holdsAll } from './held'
import { managedApplication } from './managed'

/** Besides those who were given the application, ?4, who has all rights anyway. */
const uses = (role: string, projectId: string) => `instr(u.username, ?3) and (${role} = 1 or exists (
  select 1 from application_members x where x.application_id = ?4 and x.company_id = ?1
    and x.project_id = ${projectId} and x.user_id = u.id
))`

/** Who uses an application. Its side tells where to look, so both operations answer alike. */
export const applicationMembersFamily: Family = {
  operations: { getApplicationMemberList: membersOf, project_member_list: membersOf },
}

function membersOf(call: CallOf<'getApplicationMemberList'>): Paged<ApplicationMember> {
  const { application, at } = managedApplication(call)
  const values = [call.params.text('keyword').trim(), application.id]
  const page: Paged<MemberRecord> = at.projectId
    ? listProjectMembers(call, at, uses('m.role = 1 or t.role', '?2'), ...values)
    : listCompanyMembers(call, at, uses('m.role', '0'), ...values)
  const held = new Map(
    call.db
      .all<ApplicationRights & { user_id: number }>(
        `select user_id, auth, project_auth, build_auth from application_members
         where application_id = ? and company_id = ? and project_id = ?`,
        application.id,
        at.companyId,
        at.projectId,
      )
      .map(({ user_id, ...rights }) => [user_id, rights]),
  )
  const rightsOf = (member: MemberRecord) =>
    holdsAll({ companyRole: member.c_identity, projectRole: member.p_identity }, application.side)
      ? allRights(application)
      : held.get(Number(member.user_id))!
  // Whoever runs a project department has no special place in an application of the company.
  const elsewhere = at.projectId ? {} : { p_identity: 0 as const, p_identity_cn: '' }
  return {
    ...page,
    data: page.data.map((member) => ({ ...member, ...elsewhere, ...rightsOf(member) })),
  }
}
