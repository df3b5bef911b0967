import type { IconName } from '@/components/icons/iconNames'
import type { Id } from '@/service/reply'
import type { MemberRecord } from '@/service/types/member'
import type { UserId } from '@/service/types/personIds'
import { badgesOf, rolesSeenFrom, type RoleBadge, type RoleNames } from './roles'

/** One person in a member list. Pages may add fields of their own. */
export interface MemberRow {
  /** Member id. */
  id: Id
  user_id?: UserId
  name: string
  icon?: string
  avatar?: string
  /** Shown in place of a face, where the row isn't a person. */
  sign?: IconName
  /** The second line: job, departments or groups. */
  label?: string
  /** Job and departments, shown in its place where another row has the same name. */
  about?: string
  value?: string
  /** The roles beside the name. */
  badges?: RoleBadge[]
  /** One role, as pages hand it on. */
  type_name?: string
  color?: string
  mobile?: string
  auth?: number | string
  c_identity?: number | string
  p_identity?: number | string
  /** Name prefix of a page slot that replaces the whole row. */
  slot?: string
  /** True removes the line under the row. */
  border?: boolean
  disabled?: boolean
  isCreatedItem?: boolean
  click?: () => void
}

/** What a row takes from a member, as lists and cards give him. */
type Member = Pick<
  MemberRecord,
  'member_id' | 'user_id' | 'username' | 'avatar' | 'mobile' | 'job' | 'auth' | 'c_identity' | 'p_identity'
> & { label?: string }

/** Job and departments or groups, as "施工员 | 工程部,总经办". */
export const jobAndPlaces = (job: string, places: string[]) =>
  [job, places.join()].filter(Boolean).join(' | ')

/**
 * The row of a member, also what pages hand on as `tarInfo`. Say which of his places it names, and which roles:
 *
 *     toMemberRow(member, member.department_list)
 *     toMemberRow(card, card.group_list.map(({ name }) => name), rolesSeenFrom.project)
 */
export function toMemberRow(
  member: Member,
  places: string[],
  roles: RoleNames = rolesSeenFrom.management,
): MemberRow {
  const { member_id, user_id, username, avatar, mobile, auth, c_identity, p_identity } = member
  const badges = badgesOf(member, roles)
  return {
    id: member_id,
    user_id,
    name: username,
    icon: avatar,
    label: jobAndPlaces(member.job, places),
    about: member.label,
    badges,
    type_name: badges[0]?.name ?? '',
    color: badges[0]?.color ?? '',
    mobile,
    auth,
    c_identity,
    p_identity,
  }
}
