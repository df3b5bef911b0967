/*
 * Turns one list request into one of several listings that share a shape: the recycle bin, a
 * folder, the spaces of a place, or what the caller pinned or looked at. `listDrive` chooses by
 * the parameters. Folders and spaces are paged by the database, since one check of the place or
 * folder covers all rows. Marked entries may lie anywhere, so they are read up to a limit, checked
 * one by one and paged afterwards.
 */
import { DOWNLOADS, driveRights, OWNS } from '../../../src/service/driveRights'
import type { DriveItem, DriveListing, DriveOrder } from '../../../src/service/types/drive'
import { companyOf, workspaceOf, type Workspace } from '../../core/access'
import type { Value } from '../../core/database'
import { paged, pageOf, type Paged } from '../../core/paging'
import { forbid } from '../../core/reply'
import { listDeleted } from './bin'
import { inKilobytes, SPACE } from './entries'
import { accessTo, arranges, looksInto, visible, type DriveAccess } from './rights'
import { columns, describe, ofUser, type ListCall, type ListedEntry } from './rows'

/** People look for a name from its first letter on, for a size and a time from the largest. */
const orders: Record<DriveOrder, string> = {
  nameDesc: 'd.sort_name, d.id',
  sizeDesc: 'd.bytes desc, d.id desc',
  timeDesc: 'd.created_at desc, d.id desc',
  desc: 'd.id desc',
  asc: 'd.id',
}
/**
 * Cuts the rows before rights are checked, for pins as well as for looks: if 30 of the 200 are
 * closed to the caller, he gets 170, even when older marks exist.
 */
const MOST_VIEWED = 200

/**
 * The order of the checks decides: the bin wins over a folder that is sent along, and the listing
 * across the drive is reached only when no `parent_id` was sent at all.
 */
export function listDrive(call: ListCall): DriveListing {
  const { params } = call
  if (params.text('isvalid') === '0') return ofWholeDrive(listDeleted(call, workspaceOf(call)))
  const folderId = params.id('parent_id')
  // `accessTo` throws for a deleted or closed folder; `listFolder` relies on that and checks
  // nothing itself.
  if (folderId) return listFolder(call, accessTo(call, folderId))
  // A folder that doesn't exist yet holds nothing.
  if (params.text('parent_id')) return ofWholeDrive(pageOf([], params))
  return ofWholeDrive(listAcross(call))
}

/**
 * The frame for lists that belong to no single folder. It grants just the download right, while
 * the rows carry their own rights.
 */
const ofWholeDrive = (list: Paged<DriveItem>): DriveListing => ({
  list,
  name_arr: [],
  get_dish_type: driveRights[DOWNLOADS],
  is_creator: 0,
  menu_id: 0,
  info: { size_count: 0 },
})

/** Folders come first, so that a long list can be read page by page. */
function listFolder(call: ListCall, access: DriveAccess): DriveListing {
  const { db, params, user } = call
  const { entry, level, isCreator, menuId, path } = access
  // Only a single type filters: "2" binds 2, but "1,2" leaves something in `others` and binds
  // null, which shows all types, as an empty text does.
  const [type, ...others] = params.text('types').split(',')
  const page = paged<ListedEntry>(db, params, {
    columns,
    from: `${ofUser} where d.parent_id = ?2 and d.deleted_at is null and (?3 is null or d.type = ?3)
        and (?4 = '' or d.file_type = ?4) and (?5 = '' or instr(lower(d.name), lower(?5)))`,
    order: `d.type, ${params.choice('orderby', orders) ?? orders.desc}`,
    values: [
      user.id,
      entry.id,
      type && !others.length ? Number(type) : null,
      params.text('file_type'),
      params.text('name').trim(),
    ],
  })
  const rows = page.data.map((row) => {
    // A level given on the row itself replaces that of the folder, up or down: an editor here with
    // a download right there may only download there. The head of the space keeps his level
    // whatever the row says.
    const isOwn = arranges(call, row, row.own_level)
    return describe(row, level === OWNS ? level : (row.own_level ?? level), isCreator || isOwn)
  })
  return {
    list: { ...page, data: rows },
    name_arr: path.map(({ id, name }) => ({ id, name })),
    get_dish_type: driveRights[level],
    is_creator: isCreator ? 1 : 0,
    menu_id: menuId,
    info: { size_count: inKilobytes(entry.bytes) },
  }
}

/** The caller's spaces, his pinned folders, or what he has looked at, wherever it lies in the drive of the place. */
function listAcross(call: ListCall): Paged<DriveItem> {
  const { params } = call
  // Comes before any choice, so a project of another company is forbidden even where the answer
  // would be an empty page.
  const at = placeOf(call)
  if (params.text('is_look') === '1') {
    return listMarked(call, at, `drive_views v on v.item_id = d.id and v.user_id = ?1`, 'v.viewed_at desc')
  }
  if (params.text('is_top') === '1') {
    return listMarked(call, at, `drive_pins p on p.item_id = d.id and p.user_id = ?1`, 'd.sort_name')
  }
  return params.text('types') === String(SPACE) ? listSpaces(call, at) : pageOf([], params)
}

/** The drive of a project department is also open to the rest of the company, which looks into it. */
function placeOf(call: ListCall): Pick<Workspace, 'companyId' | 'projectId'> & { isGuest: boolean } {
  const company = companyOf(call)
  const { companyId } = company
  const projectId = call.params.id('project_id')
  if (!projectId) return { companyId, projectId, isGuest: false }
  // Has to come before `looksInto`, which says yes for any project where the caller has no member
  // row, thus also for one of a foreign company.
  if (!call.db.get('select 1 from projects where id = ? and company_id = ?', projectId, companyId)) forbid()
  return { companyId, projectId, isGuest: looksInto(call, company, projectId) }
}

type DrivePlace = ReturnType<typeof placeOf>

function listSpaces(call: ListCall, { companyId, projectId, isGuest }: DrivePlace): Paged<DriveItem> {
  const { db, params, user } = call
  // The places in this list are the numbers in the SQL. `?1` must stay the user, because `columns`
  // and `ofUser` count on it; `?5` lets a guest see spaces where he has no member row.
  const values: Value[] = [user.id, companyId, projectId, params.text('name').trim(), isGuest]
  const page = paged<ListedEntry>(db, params, {
    columns,
    from: `${ofUser} where d.company_id = ?2 and d.project_id = ?3 and d.parent_id = 0 and d.type = ${SPACE}
      and d.deleted_at is null and (m.level is not null or ?5) and (?4 = '' or instr(lower(d.name), lower(?4)))`,
    order: params.choice('orderby', orders) ?? orders.asc,
    values,
  })
  // A guest has no level of his own and gets the download right, as `rightOnSpace` gives him when
  // he opens the space.
  const rows = page.data.map((row) => describe(row, row.own_level ?? DOWNLOADS, row.own_level === OWNS))
  return { ...page, data: rows }
}

/** Marks stay when a folder is thrown away or closed to the caller; he sees the others. */
function listMarked(call: ListCall, { companyId, projectId }: DrivePlace, marks: string, order: string) {
  const { db, params, user } = call
  const rows = db.all<ListedEntry>(
    `select ${columns} from ${ofUser} join ${marks}
     where d.company_id = ?2 and d.project_id = ?3 and (?4 = '' or instr(lower(d.name), lower(?4)))
     order by ${order}, d.id limit ${MOST_VIEWED}`,
    user.id,
    companyId,
    projectId,
    params.text('name').trim(),
  )
  // Filters before paging, so that entries closed to the caller leave no gaps in a page.
  const page = pageOf(visible(call, rows), params)
  return {
    ...page,
    data: page.data.map((row) => {
      // `visible` hands back bare rows, so the level is worked out again, but just for the rows of
      // this page.
      const { level, isCreator } = accessTo(call, row.id)
      return describe(row, level, isCreator)
    }),
  }
}
