import type { RoleCode } from '@/service/types/member'

/** A role as lists and cards show it beside a name. */
export interface RoleBadge {
  name: string
  color: string
}

/** What codes 1 and 2 are called; a role without a name has no badge there. */
export interface RoleNames {
  company: [superAdmin?: string, admin?: string]
  project: [superAdmin?: string, admin?: string]
  /** Only the first one shows. */
  one?: boolean
  /** In place of each role's own. */
  color?: string
}

/** The roles that matter where members are shown. */
export const rolesSeenFrom = {
  company: { company: ['企业超管', '企业管理'], project: ['项目超管'] },
  project: { company: ['企业超管'], project: ['项目超管', '项目管理'] },
  everywhere: { company: ['企业超管', '企业管理'], project: ['项目超管', '项目管理'] },
  management: { company: ['企业超管', '管理员'], project: ['项目超管'], one: true },
} satisfies Record<string, RoleNames>

/** The codes as members carry them, from the service or from a page before. */
interface MemberRoles {
  c_identity?: RoleCode | string | number
  p_identity?: RoleCode | string | number
}

/**
 * The badges of a member: those of his roles that have a name here.
 *
 *     badgesOf(member, rolesSeenFrom.project)
 */
export function badgesOf({ c_identity, p_identity }: MemberRoles, names: RoleNames): RoleBadge[] {
  const held = [names.company[Number(c_identity) - 1], names.project[Number(p_identity) - 1]]
  const badges = held
    .filter((name) => name !== undefined)
    .map((name) => ({ name, color: names.color ?? colourOf(name) }))
  return names.one ? badges.slice(0, 1) : badges
}

function colourOf(name: string): string {
  if (name === '企业超管') return '#3F557C'
  return name === '项目超管' ? '#0BAE0B' : '#155DDD'
}
