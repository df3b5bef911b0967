import { workspaceIds } from '@/app/session/workspace'
import { badgesOf, rolesSeenFrom } from '@/areas/members/roles'
import { $api } from '@/service/api'
import { DOWNLOADS } from '@/service/driveRights'
import { succeeded, type Id } from '@/service/reply'
import type { StaffNode } from '@/service/types/drive'
import { toSpaceMember, type SpaceMember } from './memberLevels'

const roles: Record<string, { c_identity?: number; p_identity?: number }> = {
  ente_super_admin: { c_identity: 1 },
  admin: { c_identity: 2 },
  proj_super_admin: { p_identity: 1 },
}

/** The people of a tree of departments, each once, where he comes first. */
export function peopleIn(nodes: StaffNode[]): StaffNode[] {
  const leaves = (node: StaffNode): StaffNode[] =>
    node.children?.length ? node.children.flatMap(leaves) : [node]
  const people = new Map<string, StaffNode>()
  for (const person of nodes.flatMap(leaves)) {
    if (!people.has(String(person.id))) people.set(String(person.id), person)
  }
  return [...people.values()]
}

/** Everybody at the place where the user works. Whoever is new in a space may download. */
export async function findStaff(keyword: string): Promise<SpaceMember[] | undefined> {
  const reply = await $api.staff_list({ ...workspaceIds(), keyword, type: 1, page: 1, pagesize: 99_999_999 })
  if (!succeeded(reply)) return undefined
  return peopleIn(reply.data[0]?.children ?? []).map(({ id, label, avatar, about, position = '' }) => ({
    id,
    user_id: id,
    name: label,
    icon: avatar,
    about,
    badges: badgesOf(roles[position] ?? {}, rolesSeenFrom.management),
    level: DOWNLOADS,
  }))
}

/** The members of a space, who can be let into its folders. */
export async function findSpaceMembers(space: Id): Promise<SpaceMember[] | undefined> {
  const reply = await $api.dish_staff_list({ dish_id: space })
  if (!succeeded(reply)) return undefined
  return reply.data.list.map((member) => ({ ...toSpaceMember(member), level: DOWNLOADS }))
}
