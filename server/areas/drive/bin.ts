import { ADMINISTERS, OWNS } from '../../../src/service/driveRights'
import type { DeletedItem } from '../../../src/service/types/drive'
import type { Workspace } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { paged, type Paged } from '../../core/paging'
import { isAllowed, refuse } from '../../core/reply'
import { now } from '../../core/time'
import { moveEntry, removeEntry, resize, SPACE, type Entry } from './entries'
import { freeName } from './names'
import { accessTo, accessToDeleted, mayChange, type DriveAccess } from './rights'
import { columns, describe, ofUser, type ListCall, type ListedEntry } from './rows'

const DAY = 24 * 60 * 60
const DAYS_KEPT = 30

/** Throws an entry away: it stays for a while, and all that is in it with it. */
export function throwAway(db: Database, { id, parent_id, bytes }: Entry): void {
  resize(db, parent_id, -bytes)
  db.run('update drive_items set deleted_at = ? where id = ?', now(), id)
  removeExpired(db)
}

export function removeExpired(db: Database): void {
  const expired = db.all<Entry>(
    'select * from drive_items where deleted_at <= ? order by deleted_at',
    now() - DAYS_KEPT * DAY,
  )
  for (const entry of expired) removeEntry(db, entry)
}

/** Puts an entry back where it was. */
export function restore(call: Call, id: number): void {
  const { db } = call
  const access = deleted(call, id)
  if (!mayRestore(access)) refuse('您暂无权限还原')
  const { entry } = access
  if (entry.type !== SPACE) {
    const folder = accessToDeleted(call, entry.parent_id)
    const lost = folder.path.findLast(({ deleted_at }) => deleted_at)
    if (lost) refuse(`请先还原它所在的“${lost.name}”`)
    const name = freeName(db, folder.entry.id, entry.name, entry.type)
    // It isn't counted there at present.
    moveEntry(db, { ...entry, parent_id: 0 }, folder.entry, name)
  }
  db.run('update drive_items set deleted_at = null where id = ?', id)
}

export function removeForGood(call: Call, id: number): void {
  const access = deleted(call, id)
  if (!mayRemove(call, access)) refuse('您暂无权限彻底删除')
  removeEntry(call.db, access.entry)
}

function deleted(call: Call, id: number): DriveAccess {
  const access = accessToDeleted(call, id)
  return access.entry.deleted_at ? access : refuse('该内容已不在回收站中')
}

const mayRestore = (access: DriveAccess) =>
  access.entry.type === SPACE ? access.level === OWNS : mayChange(access)

/**
 * Whoever doesn't administer the whole space deletes for good only what is his own, with all that lies in it: a folder of
 * his can hold what others have made.
 */
const mayRemove = (call: Call, access: DriveAccess) =>
  mayRestore(access) && (access.levelInTree <= ADMINISTERS || isAllOwn(call, access.entry))

/** Nobody takes what others have made to where he alone could delete it for good. */
export function requireFairMove(call: Call, from: DriveAccess, to: DriveAccess): void {
  const gains = from.levelInTree > ADMINISTERS && to.levelInTree <= ADMINISTERS
  if (gains && !isAllOwn(call, from.entry, true)) refuse('他人的文件不能移动到您管理的空间')
}

/** What was thrown away in a folder before goes along when it moves, and not when it is deleted. */
const isAllOwn = ({ db, user }: Call, { id, created_by }: Entry, withBin = false) =>
  created_by === user.id &&
  !db.get(
    `with recursive inside (id, created_by) as (
       select ?1, ?2 union all
       select d.id, d.created_by from inside join drive_items d on d.parent_id = inside.id where ?3 or d.deleted_at is null
     )
     select 1 from inside where created_by <> ?2`,
    id,
    user.id,
    withBin,
  )

/** What was thrown away in the drive of a place, the latest first: from its spaces, or from applications and records. */
export function listDeleted(call: ListCall, { companyId, projectId }: Workspace): Paged<DeletedItem> {
  const { db, params, user } = call
  const isSpaces = params.text('types') === String(SPACE)
  const ofApplications = params.text('is_menu_type') === '1'
  const since = now() - DAYS_KEPT * DAY
  const roots = db
    .all<{ id: number }>(
      `select distinct root_id as id from drive_items
       where company_id = ? and project_id = ? and deleted_at > ? and (type = ${SPACE}) = ?`,
      companyId,
      projectId,
      since,
      isSpaces,
    )
    .filter(({ id }) => isAllowed(() => isOpen(call, id, ofApplications)))
  const page = paged<ListedEntry & { deleted_at: number }>(
    db,
    params,
    {
      columns,
      from: `${ofUser} where d.company_id = ?2 and d.project_id = ?3 and d.deleted_at > ?4 and (d.type = ${SPACE}) = ?5
        and d.root_id in (select value from json_each(?6)) and (?7 = '' or instr(lower(d.name), lower(?7)))`,
      order: 'd.deleted_at desc, d.id desc',
      values: [
        ...[user.id, companyId, projectId, since, isSpaces],
        JSON.stringify(roots.map(({ id }) => id)),
        params.text('name').trim(),
      ],
    },
    20,
  )
  const rows = page.data.map((row): DeletedItem => {
    const access = accessToDeleted(call, row.id)
    return {
      ...describe(row, access.level, access.isCreator),
      del_day: DAYS_KEPT - Math.floor((now() - row.deleted_at) / DAY),
      is_recover_auth: mayRestore(access) ? 1 : 0,
      is_grain_del: mayRemove(call, access) ? 1 : 0,
    }
  })
  return { ...page, data: rows }
}

/** Only whoever can bring a space back is shown that it is gone. */
function isOpen(call: Call, rootId: number, ofApplications: boolean): void {
  const { entry, level } = accessToDeleted(call, rootId)
  if ((entry.type === SPACE) === ofApplications) refuse('')
  if (entry.deleted_at && level !== OWNS) refuse('')
  if (!entry.deleted_at) accessTo(call, rootId)
}
