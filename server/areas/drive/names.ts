import type { DriveType } from '../../../src/service/types/drive'
import type { Database } from '../../core/database'
import { isLonger } from '../../core/lengths'
import { refuse } from '../../core/reply'
import { FILE } from './entries'

const LONGEST = 200

/** The name that was sent; refused when it is empty or longer than a row can show. */
export function nameIn(text: string): string {
  const name = text.trim() || refuse('名称不能为空')
  return isLonger(name, LONGEST) ? refuse(`名称不能超过${LONGEST}个字`) : name
}

export const isTaken = (db: Database, folderId: number, name: string, but = 0): boolean =>
  Boolean(
    db.get(
      'select 1 from drive_items where parent_id = ? and name = ? and id <> ? and deleted_at is null',
      folderId,
      name,
      but,
    ),
  )

/** The name, with a number behind it where the folder has that name already: "照片(2).jpg". */
export function freeName(db: Database, folderId: number, name: string, type: DriveType): string {
  const dot = type === FILE ? name.lastIndexOf('.') : -1
  const [start, ending] = dot > 0 ? [name.slice(0, dot), name.slice(dot)] : [name, '']
  let free = name
  for (let number = 2; isTaken(db, folderId, free); number++) free = `${start}(${number})${ending}`
  return free
}
