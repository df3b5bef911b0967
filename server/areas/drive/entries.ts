import type { DriveType } from '../../../src/service/types/drive'
import type { Workspace } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { nextId } from '../../core/ids'
import { refuse } from '../../core/reply'
import { indexName } from './nameIndex'
import { sortKey } from './sortKey'

export const SPACE = 0
export const FOLDER = 1
export const FILE = 2

export interface Entry {
  id: number
  company_id: number
  project_id: number
  parent_id: number
  root_id: number
  type: DriveType
  name: string
  file_type: string
  catalog: string
  bytes: number
  menu_id: number
  module: string
  created_by: number
  created_at: number
  deleted_at: number | null
}

/** From the top down to the entry with this id; empty when there is none. */
export const pathTo = (db: Database, id: number): Entry[] =>
  db.all<Entry>(
    `with recursive up (id, parent_id, height) as (
       select id, parent_id, 0 from drive_items where id = ?
       union all select d.id, d.parent_id, height + 1 from up join drive_items d on d.id = up.parent_id
     )
     select d.* from up join drive_items d using (id) order by height desc`,
    id,
  )

/** How many levels of folders there may be; each costs whoever searches or deletes. */
const MOST_LEVELS = 50

/** Refuses what would lie too deep in a folder: a new entry, or one with all that is in it. */
export function requireDepth({ db }: Pick<Call, 'db'>, path: Entry[], id?: number): void {
  const found =
    id &&
    db.get<{ levels: number }>(
      `with recursive inside (id, level) as (
       select ?, 1 union all
       select d.id, level + 1 from inside join drive_items d on d.parent_id = inside.id where level <= ${MOST_LEVELS}
     )
     select max(level) as levels from inside`,
      id,
    )
  if (path.length + (found ? found.levels : 1) > MOST_LEVELS) refuse(`文件夹最多${MOST_LEVELS}层`)
}

/** The size in KB of all that a folder holds. */
export const folderSize = (db: Database, folderId: number): number =>
  inKilobytes(db.get<{ bytes: number }>('select bytes from drive_items where id = ?', folderId)?.bytes ?? 0)

export const inKilobytes = (bytes: number) => bytes / 1024

type NewEntry = Pick<Entry, 'name' | 'type'> & Partial<Entry>

/** Stores an entry, and returns its id. What lies in a folder counts in all those above it, too. */
export function addEntry(
  { db, user }: Pick<Call, 'db' | 'user'>,
  { companyId, projectId }: Pick<Workspace, 'companyId' | 'projectId'>,
  entry: NewEntry,
): number {
  const { id = nextId(db), parent_id = 0, root_id = id, bytes = 0, created_at } = entry
  const { type, name, file_type = type === FILE ? '' : 'folder', catalog = '' } = entry
  const { menu_id = 0, module = '' } = entry
  db.run(
    `insert into drive_items (id, company_id, project_id, parent_id, root_id, type, name, sort_name, file_type, catalog,
       bytes, menu_id, module, created_by, created_at)
     values (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, coalesce(?, unixepoch()))`,
    ...[id, companyId, projectId, parent_id, root_id, type, name, sortKey(name), file_type, catalog, bytes],
    ...[menu_id, module, entry.created_by ?? user.id, created_at],
  )
  if (type === FILE) indexName(db, id, name)
  resize(db, parent_id, bytes)
  return id
}

/** The folder of an application. */
export const createFolder = (
  call: Pick<Call, 'db' | 'user'>,
  at: Pick<Workspace, 'companyId' | 'projectId'>,
  name: string,
  menu_id: number,
): number => addEntry(call, at, { type: FOLDER, name, menu_id })

/** Counts so many bytes more, or fewer, in a folder and those above it. */
export function resize(db: Database, folderId: number, bytes: number): void {
  if (!bytes || !folderId) return
  db.run(
    `update drive_items set bytes = bytes + ? where id in (
       with recursive up (id) as (
         select ? union all select parent_id from up join drive_items using (id) where parent_id > 0
       )
       select id from up
     )`,
    bytes,
    folderId,
  )
}

export function renameEntry(db: Database, { id, type }: Pick<Entry, 'id' | 'type'>, name: string): void {
  db.run('update drive_items set name = ?, sort_name = ? where id = ?', name, sortKey(name), id)
  if (type === FILE) indexName(db, id, name)
}

/** Puts an entry, with all in it, into another folder. */
export function moveEntry(db: Database, entry: Entry, target: Entry, name: string): void {
  const { id, parent_id, bytes, type, name: present } = entry
  resize(db, parent_id, -bytes)
  db.run('update drive_items set parent_id = ? where id = ?', target.id, id)
  if (name !== present) renameEntry(db, { id, type }, name)
  db.run(
    `update drive_items set root_id = ?, project_id = ? where id in (
       with recursive inside (id) as (
         select ? union all select d.id from inside join drive_items d on d.parent_id = inside.id
       )
       select id from inside
     )`,
    target.root_id,
    target.project_id,
    id,
  )
  resize(db, target.id, bytes)
}

/** Deletes an entry for good. What was thrown away before it, and lay in it, keeps its own days in the recycle bin. */
export function removeEntry(db: Database, { id, root_id }: Pick<Entry, 'id' | 'root_id'>): void {
  if (id === root_id) {
    db.run('delete from drive_items where root_id = ?', id)
    return
  }
  const doomed = `(
    with recursive inside (id) as (
      select ? union all
      select d.id from inside join drive_items d on d.parent_id = inside.id where d.deleted_at is null
    )
    select id from inside
  )`
  db.run(
    `update drive_items set parent_id = root_id where deleted_at is not null and id <> ? and parent_id in ${doomed}`,
    id,
    id,
  )
  db.run(`delete from drive_items where id in ${doomed}`, id)
}
