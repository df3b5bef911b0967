import { workspaceIds } from '@/app/session/workspace'
import { $api } from '@/service/api'
import { succeeded } from '@/service/reply'

/** What the user may manage in the current project department; undefined when the service doesn't tell. */
export async function readRoles() {
  const reply = await $api.getMemberUse(workspaceIds())
  if (!succeeded(reply)) return undefined
  const { c_identity, p_identity, is_admin_auth } = reply.data
  const isProjectAdmin = Number(p_identity) !== 0
  const manage = isProjectAdmin || Number(c_identity) !== 0
  return { isProjectAdmin, manage, applyManage: manage || Number(is_admin_auth) !== 0 }
}
