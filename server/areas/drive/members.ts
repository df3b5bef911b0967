import {
  ADMINISTERS,
  DOWNLOADS,
  driveRights,
  levelOf,
  SUPER_ADMIN,
  type DriveMemberLevel,
} from '../../../src/service/driveRights'
import type { DriveMember, DriveMemberList } from '../../../src/service/types/drive'
import { requireShown } from '../../core/changes'
import type { Call, CallOf } from '../../core/family'
import { idIn } from '../../core/params'
import { membersAmong } from '../../core/people'
import { done, isAllowed, refuse, type Reply } from '../../core/reply'
import { CHANGED_MEANWHILE } from '../applications/rights'
import { SPACE, type Entry } from './entries'
import { accessTo, higher, type DriveAccess } from './rights'

type MemberRow = Omit<DriveMember, 'get_dish_type' | 'user_id'> & { user_id: number; level: DriveMemberLevel }

interface Pair {
  userId: number
  level: DriveMemberLevel
}

/** The people that a call names with the rights that they are to have, each at the same place of its list. */
export function pairsIn({ params }: Call<'user_ids' | 'types'>): Pair[] {
  const rights = params.data('types').split(',')
  return params
    .data('user_ids')
    .split(',')
    .map((id, index) => ({ userId: idIn(id), level: levelOf(rights[index]) }))
    .filter(({ userId }) => userId)
    .map((pair) => (pair.level === SUPER_ADMIN ? refuse('超级管理员只有一位') : pair))
}

/** Who is in already keeps what he may do. */
export function addMembers(
  { db }: Call,
  { id, company_id }: Pick<Entry, 'id' | 'company_id'>,
  pairs: Pair[],
): void {
  const known = new Set(
    membersAmong(
      db,
      company_id,
      pairs.map(({ userId }) => userId),
    ),
  )
  for (const { userId, level } of pairs) {
    if (!known.has(userId)) refuse('只能添加企业成员')
    db.run(
      'insert or ignore into drive_members (item_id, user_id, level) values (?, ?, ?)',
      id,
      userId,
      level,
    )
  }
}

/** Who has a right of his own in a space or a folder. The super administrator of the space comes first. */
export function listMembers(call: CallOf<'dish_staff_list'>): DriveMemberList {
  const { params } = call
  const access = accessTo(call, params.id('chird_dish_id') || params.id('dish_id'))
  const { entry, level } = access
  const list = entry.parent_id ? rowsOf(call, entry) : membersOfTree(call, access)
  return {
    list: list.map(({ level, ...member }) => ({ ...member, get_dish_type: driveRights[level] })),
    get_dish_type: driveRights[level],
  }
}

/** Who comes to all folders of a tree: the members of the space, or those who use the application. */
const membersOfTree = (call: Call, { entry, menuId }: DriveAccess): MemberRow[] =>
  menuId ? holdersOf(call, entry, menuId) : rowsOf(call, { id: entry.root_id, root_id: entry.root_id })

const faceOf = `u.id as user_id, u.username, u.avatar`

function rowsOf({ db }: Call, { id, root_id }: Pick<Entry, 'id' | 'root_id'>): MemberRow[] {
  return db.all<MemberRow>(
    `select u.id, ${faceOf}, m.level from drive_members m join users u on u.id = m.user_id
     where m.item_id = ?1 or (m.item_id = ?2 and m.level = ${SUPER_ADMIN})
     order by m.level, u.id`,
    id,
    root_id,
  )
}

function holdersOf({ db }: Call, { company_id, project_id }: Entry, menuId: number): MemberRow[] {
  return db.all<MemberRow>(
    `select u.id, ${faceOf}, iif(g.build_auth > 0, g.build_auth, ${DOWNLOADS}) as level
     from application_members g join users u on u.id = g.user_id
     where g.application_id = ? and g.company_id = ? and g.project_id = ?
       and (g.build_auth > 0 or g.auth <> '' or g.project_auth <> '')
     order by level, u.id`,
    menuId,
    company_id,
    project_id,
  )
}

/** The space or the folder that the call names, whose members the caller may choose. */
function managed(call: Call<'dish_id'>): DriveAccess {
  const access = accessTo(call, call.params.id('dish_id'))
  const { entry, level, isCreator } = access
  if (level > ADMINISTERS && !isCreator) refuse('您暂无权限管理成员')
  if (entry.menu_id) refuse('请在应用设置中管理成员')
  return access
}

export function addStaff(call: CallOf<'add_dish_staff'>): Reply {
  const access = managed(call)
  const { entry } = access
  const pairs = pairsIn(call)
  if (!pairs.length) refuse('请选择要新增的成员')
  addMembers(call, entry, entry.parent_id ? pairs.map((pair) => insideFolder(call, access, pair)) : pairs)
  return done('添加成功')
}

/** Who is let into a folder may do there what he could before, or more; nobody raises himself. */
function insideFolder(call: Call, { entry }: DriveAccess, { userId, level }: Pair): Pair {
  const present = levelOfMember(call, entry, userId) ?? refuse('只能添加空间内的成员')
  return { userId, level: userId === call.user.id ? present : higher(present, level) }
}

/** What somebody else may do with an entry; undefined when that is closed to him. */
function levelOfMember(call: Call, { id }: Entry, userId: number): DriveMemberLevel | undefined {
  const as = { ...call, user: { ...call.user, id: userId } }
  return isAllowed(() => accessTo(as, id)) ? accessTo(as, id).level : undefined
}

export function changeStaff(call: CallOf<'user_cut_auth'>): Reply {
  const access = managed(call)
  const pairs = pairsIn(call)
  if (!pairs.length) refuse('请选择成员')
  for (const { userId, level } of pairs) {
    const present = requireChangeable(call, access, userId)
    if (userId === call.user.id && level < present) refuse('不能提高自己的权限')
    requireShown(
      call,
      `${access.entry.id} ${userId}`,
      driveRights[present],
      driveRights[level],
      CHANGED_MEANWHILE,
    )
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
    if (entry.type === SPACE) removeFromTree(call, entry.id, userId)
    else call.db.run('delete from drive_members where item_id = ? and user_id = ?', entry.id, userId)
  }
  return done('移除成功')
}

/** Takes somebody out of a space with all its folders. */
export function removeFromTree({ db }: Call, rootId: number, userId: number): void {
  db.run(
    'delete from drive_members where user_id = ? and (select root_id from drive_items where id = item_id) = ?',
    userId,
    rootId,
  )
}

/** Takes the rights on folders that have come into another tree from all who don't belong to that. */
export function endForeignRights(call: Call, tree: DriveAccess): void {
  const { root_id } = tree.entry
  call.db.run(
    `delete from drive_members where item_id <> ?1 and item_id in (select id from drive_items where root_id = ?1)
       and user_id not in (select value from json_each(?2))`,
    root_id,
    JSON.stringify(membersOfTree(call, tree).map(({ user_id }) => user_id)),
  )
}

/** What a member may do at present, for somebody who may change that. */
function requireChangeable(call: Call, { entry, level }: DriveAccess, userId: number): DriveMemberLevel {
  const { db, user } = call
  const present = levelOfMember(call, entry, userId)
  if (present === SUPER_ADMIN) refuse('不能修改超级管理员的权限')
  const isIn = db.get('select 1 from drive_members where user_id = ? and item_id = ?', userId, entry.id)
  if (present === undefined || !isIn) return refuse('该成员已不在其中')
  if (userId === user.id) return present
  if (present === ADMINISTERS && level === ADMINISTERS) refuse('管理员不能修改其他管理员的权限')
  return present < level ? refuse('不能修改权限高于自己的成员') : present
}
