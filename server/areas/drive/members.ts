import {
  ADMINISTERS,
  DOWNLOADS,
  driveRights,
  EDITS,
  levelOf,
  OWNS,
  type DriveMemberLevel,
} from '../../../src/service/driveRights'
import type { DriveMember, DriveMemberList } from '../../../src/service/types/drive'
import type { LetIn } from '../../../src/service/operations/operation'
import type { Call, CallOf } from '../../core/family'
import { checkIds } from '../../core/lengths'
import { idIn } from '../../core/params'
import { leftOut, remainingMembers } from '../../core/people'
import { refuse } from '../../core/reply'
import { labelsOf } from '../members/memberRows'
import type { Entry } from './entries'
import { accessTo, type DriveAccess } from './rights'

type MemberRow = Omit<DriveMember, 'get_dish_type' | 'about' | 'user_id'> & {
  user_id: number
  level: DriveMemberLevel
}

export interface Pair {
  userId: number
  level: DriveMemberLevel
}

/** The people that a call names with the rights that they are to have, each at the same place of its list. */
export function pairsIn({ params }: Call<'user_ids' | 'types'>): Pair[] {
  const rights = params.data('types').split(',')
  const ids = params.data('user_ids').split(',')
  const levels = new Map(ids.map((id, index) => [idIn(id), levelOf(rights[index])]))
  levels.delete(0)
  checkIds([...levels.keys()])
  return [...levels].map(([userId, level]) =>
    level === OWNS ? refuse('超级管理员只有一位') : { userId, level },
  )
}

/** Whoever is in already keeps what he may do. Says who has left the company since he was chosen. */
export function addMembers(
  { db, lostSave }: Call,
  { id, company_id }: Pick<Entry, 'id' | 'company_id'>,
  pairs: Pair[],
  /** What the caller may do there. */
  own: DriveMemberLevel,
): { missing: string } & LetIn {
  // Whom a first try has let in whose answer got lost is chosen anew, with his level. Only the head of a space does so
  // with an administrator, whom somebody may have appointed since.
  const highest = own === OWNS ? ADMINISTERS : EDITS
  for (const userId of lostSave?.people.let_in ?? []) {
    db.run('delete from drive_members where item_id = ? and user_id = ? and level >= ?', id, userId, highest)
  }
  const let_in: number[] = []
  const chosen = pairs.map(({ userId }) => userId)
  const members = remainingMembers(db, company_id, chosen)
  for (const { userId, level } of pairs) {
    if (!members.includes(userId)) continue
    const isNew = db.run(
      'insert or ignore into drive_members (item_id, user_id, level) values (?, ?, ?)',
      id,
      userId,
      level,
    )
    if (isNew) let_in.push(userId)
  }
  return { missing: leftOut(db, company_id, chosen, members), let_in }
}

/** Who has a right of his own in a space or a folder. The super administrator of the space comes first. */
export function listMembers(call: CallOf<'dish_staff_list'>): DriveMemberList {
  const { params } = call
  const access = accessTo(call, params.id('chird_dish_id') || params.id('dish_id'))
  const { entry, level } = access
  const list = entry.parent_id ? rowsOf(call, entry) : membersOfTree(call, access)
  const labels = labelsOf(
    call.db,
    entry.company_id,
    list.map(({ user_id }) => user_id),
  )
  return {
    list: list.map(({ level, ...member }) => ({
      ...member,
      about: labels.get(member.user_id) ?? '',
      get_dish_type: driveRights[level],
    })),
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
     where m.item_id = ?1 or (m.item_id = ?2 and m.level = ${OWNS})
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
