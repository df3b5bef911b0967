import type { MemberRow } from '@/areas/members/memberRow'
import { $api } from '@/service/api'
import { succeeded } from '@/service/reply'
import { approvalPlace, isCompanySide } from './approvalPlace'

/** The people whom the approvals on show may involve: of the project department, or of the company. */
export async function scopeMembers(keyword = ''): Promise<MemberRow[] | undefined> {
  const search = { ...approvalPlace(), type: 1, page: 1, pagesize: 100, keyword } as const
  // Messages also lead from the company's side to the applications of its project departments.
  const inCompany = isCompanySide() || !search.project_id
  const reply = await (inCompany ? $api.getCompanyMember(search) : $api.getProjectMember(search))
  if (!succeeded(reply)) return
  return reply.data.data.map(({ user_id, username, avatar, job }) => ({
    id: user_id,
    name: username,
    icon: avatar,
    label: job,
  }))
}
