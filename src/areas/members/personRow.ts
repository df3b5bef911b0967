import type { Id } from '@/service/reply'
import type { MemberRecord } from '@/service/types/member'
import type { MemberRow } from './memberRow'
import { badgesOf, type RoleNames } from './roles'

/** Somebody in an address book. */
export interface PersonRow extends MemberRow {
  job: string
  /** The names of his departments or groups. */
  places: string
  mobile: string
  /** Added by number, and hasn't signed in yet. */
  isInvited?: boolean
}

/** `id` is what the card is asked by: the member's id in the company or in the project department. */
export function toPersonRow(
  { user_id, username, avatar, mobile, job, ...member }: MemberRecord,
  id: Id,
  places: string[],
  roles: RoleNames,
  separator = '，',
): PersonRow {
  return {
    id,
    user_id,
    name: username,
    icon: avatar,
    mobile,
    job,
    places: places.join(separator),
    badges: badgesOf(member, roles),
  }
}

/** "全部成员（12）", and nothing after the name where there are none. */
export const counted = (name: string, count: number, blank = ' ') =>
  count ? `${name}${blank}（${count}）` : name
