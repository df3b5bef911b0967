import { sameId } from './reply'
import type { RoleCode } from './types/member'
import type { UserId } from './types/personIds'

// Who may change, or take away, whom: the one rule for what pages offer and for what the service accepts.

interface Person {
  user_id?: UserId
  c_identity: RoleCode
  p_identity: RoleCode
}

const SUPER_ADMIN = 1
const ADMIN = 2

/** In the company: its super administrator everybody else, an administrator those without a role there. */
export function managesMember(viewer: Person, member: Person): boolean {
  if (sameId(viewer.user_id, member.user_id)) return false
  return viewer.c_identity === SUPER_ADMIN || (viewer.c_identity === ADMIN && !member.c_identity)
}

/** In a project department. The company's super administrator is nobody's to manage there. */
export function managesTeammate(viewer: Person, member: Person): boolean {
  if (sameId(viewer.user_id, member.user_id)) return false
  if (viewer.c_identity === SUPER_ADMIN) return true
  if (member.c_identity === SUPER_ADMIN) return false
  return viewer.p_identity === SUPER_ADMIN || (viewer.p_identity === ADMIN && !member.p_identity)
}

/** As lists and storage know him. */
interface Ranked {
  user_id?: UserId
  c_identity?: number | string
  p_identity?: number | string
}

/** The company's roles come before those of its project departments. */
const rankOf = ({ c_identity = 0, p_identity = 0 }: Ranked): number =>
  Number(c_identity) ? 5 - Number(c_identity) : Number(p_identity) && 3 - Number(p_identity)

/** Why the viewer can't set how far somebody sees into the address book: nobody does for himself or those above him. */
export function bookLevelRefusal(viewer: Ranked, member: Ranked): string | undefined {
  if (sameId(viewer.user_id, member.user_id)) return '不能设置自己的通讯录权限'
  return rankOf(viewer) < rankOf(member) ? '不能设置上级的通讯录权限' : undefined
}
