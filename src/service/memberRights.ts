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
