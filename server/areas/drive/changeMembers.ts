/*
 * Adds, changes and removes the members of a space or a folder. The three exported functions start
 * with managed, which finds the entry and settles whether the caller may choose its members.
 * Adding to a folder then fits each wanted level to what the person can do already; changing and
 * removing pass each person through requireChangeable. Levels run downwards, so a smaller number
 * means more rights.
 */
import { ADMINISTERS, driveRights, OWNS, type DriveMemberLevel } from '../../../src/service/driveRights'
import { requireShown } from '../../core/changes'
import type { LetIn } from '../../../src/service/operations/operation'
import type { Call, CallOf } from '../../core/family'
import { isCompanyMember } from '../../core/memberships'
import { done, isAllowed, refuse, type Reply } from '../../core/reply'
import { CHANGED_MEANWHILE } from '../applications/rights'
import { SPACE, type Entry } from './entries'
import { addMembers, pairsIn, removeFromTree, type Pair } from './members'
import { accessTo, higher, type DriveAccess } from './rights'

/** The space or the folder that the call names, whose members the caller may choose. */
function managed(call: Call<'dish_id'>): DriveAccess {
  const access = accessTo(call, call.params.id('dish_id'))
  const { entry, level, isCreator } = access
  // Whoever created the entry may manage its members even with a level weaker than ADMINISTERS.
  if (level > ADMINISTERS && !isCreator) refuse('您暂无权限管理成员')
  if (entry.menu_id) refuse('请在应用设置中管理成员')
  return access
}

export function addStaff(call: CallOf<'add_dish_staff'>): Reply<LetIn> {
  const access = managed(call)
  const { entry } = access
  const pairs = pairsIn(call)
  if (!pairs.length) refuse('请选择要新增的成员')
  // A space has no parent and takes the pairs as they are; a folder takes colleagues who can open
  // it already.
  const wanted = entry.parent_id ? pairs.map((pair) => insideFolder(call, access, pair)) : pairs
  const { missing, let_in } = addMembers(call, entry, wanted, access.level)
  return done(`添加成功${missing}`, { let_in })
}

/** Whoever is let into a folder may do there what he could before, or more; nobody raises himself. */
function insideFolder(call: Call, { entry }: DriveAccess, { userId, level }: Pair): Pair {
  // Whoever has left the company is named with the others.
  if (!isCompanyMember(call.db, entry.company_id, userId)) return { userId, level }
  const present = levelOfMember(call, entry, userId) ?? refuse('只能添加空间内的成员')
  return { userId, level: userId === call.user.id ? present : higher(present, level) }
}

/** What somebody else may do with an entry; undefined when that is closed to him. */
function levelOfMember(call: Call, { id }: Entry, userId: number): DriveMemberLevel | undefined {
  // A copy of the call under the other user's id, so that accessTo answers for him and the
  // caller's own call stays as it was.
  const as = { ...call, user: { ...call.user, id: userId } }
  // The first accessTo turns a refusal into undefined; the second, reached after success, reads
  // the level.
  return isAllowed(() => accessTo(as, id)) ? accessTo(as, id).level : undefined
}

export function changeStaff(call: CallOf<'user_cut_auth'>): Reply {
  const access = managed(call)
  const pairs = pairsIn(call)
  if (!pairs.length) refuse('请选择成员')
  for (const { userId, level } of pairs) {
    const present = requireChangeable(call, access, userId)
    // Lowering himself is allowed.
    if (userId === call.user.id && level < present) refuse('不能提高自己的权限')
    // The key holds both ids, since one call can change several members.
    requireShown(
      call,
      `${access.entry.id} ${userId}`,
      driveRights[present],
      driveRights[level],
      CHANGED_MEANWHILE,
    )
    // An update is enough, since requireChangeable has found the row.
    call.db.run(
      'update drive_members set level = ? where item_id = ? and user_id = ?',
      level,
      access.entry.id,
      userId,
    )
  }
  return done('设置成功')
}

export function removeStaff(call: CallOf<'del_dish_staff'>): Reply {
  const access = managed(call)
  const { entry } = access
  for (const userId of call.params.ids('user_ids')) {
    requireChangeable(call, access, userId)
    // A folder loses just its own row, so what the person may do through the space above remains.
    if (entry.type === SPACE) removeFromTree(call, entry.id, userId)
    else call.db.run('delete from drive_members where item_id = ? and user_id = ?', entry.id, userId)
  }
  return done('移除成功')
}

/** What a member may do at present, for somebody who may change that. */
function requireChangeable(call: Call, { entry, level }: DriveAccess, userId: number): DriveMemberLevel {
  const { db, user } = call
  const present = levelOfMember(call, entry, userId)
  if (present === OWNS) refuse('不能修改超级管理员的权限')
  const isIn = db.get('select 1 from drive_members where user_id = ? and item_id = ?', userId, entry.id)
  // Access can come from the space above, so a level alone doesn't show that he was added here.
  if (present === undefined || !isIn) return refuse('该成员已不在其中')
  // Returns before the ranks are compared, so an administrator can step down or go, though he
  // can't touch another administrator.
  if (userId === user.id) return present
  if (present === ADMINISTERS && level === ADMINISTERS) refuse('管理员不能修改其他管理员的权限')
  // The caller may be a creator with a weak level; he reaches members at his own level or below
  // it.
  return present < level ? refuse('不能修改权限高于自己的成员') : present
}
