import { allPages } from '@/service/allPages'
import { $api } from '@/service/api'
import { succeeded, type Id } from '@/service/reply'
import type { MemberRecord, RoleCode } from '@/service/types/member'
import type { MemberId, UserId } from '@/service/types/personIds'
import type { MemberRow } from '@/areas/members/memberRow'
import { badgesOf, rolesSeenFrom } from '@/areas/members/roles'

/** Somebody who may be chosen to run a company or a project department. */
export interface AdminRow extends MemberRow {
  id: MemberId
  user_id: UserId
  /** The role in what is being administered. */
  role: RoleCode
}

/** The members of a company; undefined when the service refused them. */
export async function companyRows(company_id: Id, keyword = ''): Promise<AdminRow[] | undefined> {
  const reply = await allPages((page) => $api.getCMember({ company_id, keyword, ...page }))
  if (!succeeded(reply)) return undefined
  return reply.data.data.map((member) => ({
    ...rowOf(member),
    role: member.c_identity,
    badges: badgesOf(member, rolesSeenFrom.company),
  }))
}

/** The members of a project department; undefined when the service refused them. */
export async function projectRows(company_id: Id, project_id: Id): Promise<AdminRow[] | undefined> {
  const reply = await allPages((page) => $api.getProjectMemberList({ company_id, project_id, ...page }))
  if (!succeeded(reply)) return undefined
  return reply.data.data.map((member) => ({
    ...rowOf(member),
    role: member.p_identity,
    badges: badgesOf({ p_identity: member.p_identity }, rolesSeenFrom.project),
  }))
}

function rowOf({ member_id, user_id, username, avatar, mobile }: MemberRecord) {
  return { id: member_id, user_id, name: username, icon: avatar, label: mobile }
}
