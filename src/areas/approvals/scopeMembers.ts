import { store } from '@/app/session/store'
import type { MemberRow } from '@/areas/members/memberRow'
import { $api } from '@/service/api'
import { succeeded } from '@/service/reply'

/** The people whom the approvals on show may involve: of the project department, or of the company. */
export async function scopeMembers(keyword = ''): Promise<MemberRow[] | undefined> {
  const { company_id, project_id } = store
  const search = { company_id, type: 1, page: 1, pagesize: 100, keyword } as const
  const reply =
    store.vuex_approve === 'project'
      ? await $api.getProjectMember({ ...search, project_id })
      : await $api.getCompanyMember({ ...search, project_id: '' })
  if (!succeeded(reply)) return
  return reply.data.data.map(({ user_id, username, avatar, job }) => ({
    id: user_id,
    name: username,
    icon: avatar,
    label: job,
  }))
}
