import { applicationCalled, type ApplicationName } from '../../../src/service/applications'
import { ADMINISTERS, DOWNLOADS, EDITS, OWNS, type DriveMemberLevel } from '../../../src/service/driveRights'
import { companyOf, nameOfRecord, placeOfRecord, workspaceOf, type CompanySide } from '../../core/access'
import type { Call } from '../../core/family'
import { projectRoleOf } from '../../core/memberships'
import { forbid, isAllowed, refuse } from '../../core/reply'
import { mayDo, requireView } from '../../core/rights'
import { applicationColumns, holdsAll, isDrive, type Application } from '../applications/held'
import { runs } from '../applications/managed'
import { templateById } from '../forms/templates'
import { FOLDER, pathTo, SPACE, type Entry } from './entries'

/** What the caller may do with an entry of the drive. */
export interface DriveAccess {
  /** From the top down to the entry itself. */
  path: Entry[]
  entry: Entry
  level: DriveMemberLevel
  /** The same for the folder that holds it. */
  levelAround?: DriveMemberLevel
  /** The same for the whole space, or the whole folder of an application. */
  levelInTree: DriveMemberLevel
  /** The entry is a folder or a space of his own, which he arranges even where he is no administrator. */
  isCreator: boolean
  /** The application that the entry belongs to. */
  menuId: number
}

export const NO_RIGHT = '您暂无权限，请联系管理员'

interface TreeRight {
  level: DriveMemberLevel
  /** Holds in every folder, whatever is written down there. */
  isFixed: boolean
  menuId: number
}

/** The entry with this id, unless it is gone or the caller may not see it. */
export function accessTo(call: Call, id: number): DriveAccess {
  const path = pathOf(call, id)
  const access = accessAlong(call, path)
  return path.some(({ deleted_at }) => deleted_at) ? refuse('该内容已被删除') : access
}

/** The same for one that may lie in the recycle bin. */
export const accessToDeleted = (call: Call, id: number) => accessAlong(call, pathOf(call, id))

/** The entries of a list that the caller may still see. */
export const visible = <Row extends { id: number }>(call: Call, rows: Row[]): Row[] =>
  rows.filter(({ id }) => isAllowed(() => accessTo(call, id)))

export function requireLevel(access: DriveAccess, level: DriveMemberLevel): DriveAccess {
  return access.level <= level ? access : refuse(NO_RIGHT)
}

/** To rename, move or delete an entry. A right on a folder alone is one on what is in it, and not on the folder. */
export const mayChange = ({ level, levelAround = DOWNLOADS }: DriveAccess): boolean =>
  level <= EDITS && levelAround <= EDITS

function accessAlong(call: Call, path: Entry[]): DriveAccess {
  const [root] = path as [Entry]
  const { isFixed, menuId, level: first } = rightOnTree(call, root)
  const given = ownLevels(call, path)
  let level = first
  let levelAround: DriveMemberLevel | undefined
  let isCreator = level === OWNS
  for (const entry of path) {
    levelAround = entry === root ? undefined : level
    const own = given.get(entry.id)
    if (!isFixed && entry !== root) {
      isCreator = arranges(call, entry, own)
      level = own ?? (isCreator ? higher(level, EDITS) : level)
    }
  }
  return { path, entry: path.at(-1)!, level, levelAround, levelInTree: first, isCreator, menuId }
}

/** A folder is its creator's to arrange, unless he was told only to download there. */
export const arranges = (
  { user }: Call,
  { type, created_by }: Entry,
  own?: DriveMemberLevel | null,
): boolean => type === FOLDER && created_by === user.id && (own ?? EDITS) <= EDITS

/** The one that allows more. */
export const higher = (one: DriveMemberLevel, other: DriveMemberLevel) =>
  Math.min(one, other) as DriveMemberLevel

/** A record's folder exists as soon as somebody asks for it; it is stored with the first file. */
function pathOf(call: Call, id: number): Entry[] {
  const path = pathTo(call.db, id)
  return path.length ? path : [folderOfRecord(call, id)]
}

function folderOfRecord(call: Call, id: number): Entry {
  if (!id) refuse('请选择文件夹')
  const place = placeOfRecord(call, id)
  const name = nameOfRecord(call, id)?.name ?? ''
  return {
    ...{ ...place, id, name, parent_id: 0, root_id: id, type: FOLDER, file_type: 'folder', catalog: '' },
    ...{ bytes: 0, menu_id: 0, module: '', created_by: 0, created_at: 0, deleted_at: null },
  }
}

function ownLevels({ db, user }: Call, path: Entry[]) {
  const rows = db.all<{ item_id: number; level: DriveMemberLevel }>(
    'select item_id, level from drive_members where user_id = ? and item_id in (select value from json_each(?))',
    user.id,
    JSON.stringify(path.map(({ id }) => id)),
  )
  return new Map(rows.map(({ item_id, level }) => [item_id, level]))
}

/** What was given on a folder counts only for those who belong to its space, or use its application. */
function rightOnTree(call: Call, root: Entry): TreeRight {
  if (root.type === SPACE) return rightOnSpace(call, root)
  return root.menu_id ? rightOnApplication(call, root) : rightOnRecord(call, root)
}

/** Whoever belongs to a project department needs a right on each of its spaces; the rest of the company looks into all. */
function rightOnSpace(call: Call, { id, company_id, project_id }: Entry): TreeRight {
  const { db, user } = call
  const company = companyOf(call, company_id)
  const level = db.get<{ level: DriveMemberLevel }>(
    'select level from drive_members where item_id = ? and user_id = ?',
    id,
    user.id,
  )?.level
  if (level !== undefined) return { level, isFixed: level === OWNS, menuId: 0 }
  if (!looksInto(call, company, project_id)) forbid()
  return { level: DOWNLOADS, isFixed: true, menuId: 0 }
}

/** Whether the caller looks into all spaces of a project department: he runs it or the company, or works elsewhere in it. */
export const looksInto = ({ db, user }: Call, { companyRole }: CompanySide, projectId: number): boolean =>
  projectId > 0 &&
  (companyRole > 0 ||
    !db.get(
      'select 1 from project_members where project_id = ? and user_id = ? and role <> 1',
      projectId,
      user.id,
    ))

function rightOnApplication(call: Call, { menu_id, company_id, project_id }: Entry): TreeRight {
  const at = workspaceOf(call, project_id, company_id)
  const application =
    call.db.get<Application>(`select ${applicationColumns} from applications a where a.id = ?`, menu_id) ??
    refuse('该应用不存在')
  if (runs(at) || holdsAll(at, application.side))
    return { level: ADMINISTERS, isFixed: true, menuId: menu_id }
  // Those that a company makes itself are all drive folders.
  if (!isDrive(application)) return rightByCodes(call, at, application.title as ApplicationName, menu_id)
  const held = call.db.get<{ level: DriveMemberLevel }>(
    `select build_auth as level from application_members
     where application_id = ? and company_id = ? and project_id = ? and user_id = ?`,
    menu_id,
    company_id,
    project_id,
    call.user.id,
  )
  if (!held?.level) return forbid()
  // Whoever runs one of the company's sites runs the folders that he works with on the company's side.
  const leads = !project_id && projectRoleOf(call, at) > 0
  return { level: leads ? ADMINISTERS : held.level, isFixed: leads, menuId: menu_id }
}

/**
 * Whoever may see a record may see its files; whoever may correct it also adds and deletes them, and whoever runs the
 * company all.
 */
function rightOnRecord(call: Call, { id }: Entry): TreeRight {
  const place = placeOfRecord(call, id)
  const template = templateById(nameOfRecord(call, id)?.form_id ?? 0) ?? refuse('该记录没有文件夹')
  const at = workspaceOf(call, place.project_id, place.company_id)
  const right = rightByCodes(call, at, template.application, applicationCalled(template.application).id)
  return at.companyRole ? { ...right, level: ADMINISTERS, isFixed: true } : right
}

function rightByCodes(
  call: Call,
  at: ReturnType<typeof workspaceOf>,
  title: ApplicationName,
  menuId: number,
): TreeRight {
  const mayCorrect = mayDo(requireView(call, at, title), at, 'correct')
  return { level: mayCorrect ? EDITS : DOWNLOADS, isFixed: false, menuId }
}
