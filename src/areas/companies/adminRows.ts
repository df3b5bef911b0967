import { $api } from '@/service/api'
import { succeeded, type Id } from '@/service/reply'
import type { MemberRecord, RoleCode } from '@/service/types/member'
import type { UserId } from '@/service/types/personIds'
import type { MemberRow } from '@/areas/members/memberRow'

/** Somebody who may be chosen to run a company or a project department. */
export interface AdminRow extends MemberRow {
  user_id: UserId
  /** The role in what is being administered. */
  role: RoleCode
  tags: RoleTag[]
}

interface RoleTag {
  name: string
  color: string
}

const companySuper = { name: '企业超管', color: '#3F557C' }
const companyAdmin = { name: '企业管理', color: '#155DDD' }
const projectSuper = { name: '项目超管', color: '#0BAE0B' }
const projectAdmin = { name: '项目管理', color: '#155DDD' }

const EVERYBODY = 1000

/** The members of a company; undefined when the service refused them. */
export async function companyRows(company_id: Id, keyword = ''): Promise<AdminRow[] | undefined> {
  const reply = await $api.getCMember({ company_id, pagesize: EVERYBODY, keyword })
  if (!succeeded(reply)) return undefined
  return reply.data.data.map((member) => ({
    ...rowOf(member),
    role: member.c_identity,
    tags: [
      ...([[], [companySuper], [companyAdmin]][member.c_identity] ?? []),
      ...(member.p_identity === 1 ? [projectSuper] : []),
    ],
  }))
}

/** The members of a project department; undefined when the service refused them. */
export async function projectRows(company_id: Id, project_id: Id): Promise<AdminRow[] | undefined> {
  const reply = await $api.getProjectMemberList({ company_id, project_id, pagesize: EVERYBODY })
  if (!succeeded(reply)) return undefined
  return reply.data.data.map((member) => {
    const role = member.is_super_admin ? 1 : member.is_admin ? 2 : 0
    return { ...rowOf(member), role, tags: [[], [projectSuper], [projectAdmin]][role] ?? [] }
  })
}

function rowOf({ member_id, user_id, username, avatar, mobile }: MemberRecord) {
  return { id: member_id, user_id, name: username, icon: avatar, label: mobile }
}
