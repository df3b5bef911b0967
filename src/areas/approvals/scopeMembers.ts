import type { MemberRow } from '@/areas/members/memberRow'
import { allPages } from '@/service/allPages'
import { $api } from '@/service/api'
import { succeeded, type Id, type PagedList } from '@/service/reply'
import type { MemberRecord } from '@/service/types/member'
import { approvalPlace, isCompanySide } from './approvalPlace'

/** The people whom the approvals on show may involve: of the project department, which can be named, or of the company. */
export async function scopeMembers(
  keyword = '',
  project_id: Id | undefined = approvalPlace().project_id,
): Promise<MemberRow[] | undefined> {
  const search = { ...approvalPlace(), project_id, type: 1, keyword } as const
  // Messages also lead from the company's side to the applications of its project departments.
  const inCompany = isCompanySide() || !Number(project_id)
  const reply = await allPages<PagedList<MemberRecord>>((page) =>
    inCompany ? $api.getCompanyMember({ ...search, ...page }) : $api.getProjectMember({ ...search, ...page }),
  )
  if (!succeeded(reply)) return
  return reply.data.data.map(({ user_id, username, avatar, label, type_name, color }) => ({
    id: user_id,
    name: username,
    icon: avatar,
    label,
    badges: type_name ? [{ name: type_name, color }] : [],
  }))
}
