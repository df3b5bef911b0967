import { driveRights, type DriveMemberLevel } from '../../../src/service/driveRights'
import type { DriveItem } from '../../../src/service/types/drive'
import type { CallOf } from '../../core/family'
import { showTime } from '../../core/time'
import { inKilobytes, type Entry } from './entries'

export type ListCall = CallOf<'dish_list'>

/** An entry as the database lists it, with what is the caller's own about it. */
export interface ListedEntry extends Entry {
  user_name: string
  is_top: 0 | 1
  /** What the caller was given there. */
  own_level: DriveMemberLevel | null
}

/** Entries d, for the user ?1. */
export const columns = `d.*, coalesce(u.username, '') as user_name, m.level as own_level,
  exists (select 1 from drive_pins where user_id = ?1 and item_id = d.id) as is_top`
export const ofUser = `drive_items d left join users u on u.id = d.created_by
  left join drive_members m on m.item_id = d.id and m.user_id = ?1`

export function describe(row: ListedEntry, level: DriveMemberLevel, isCreator: boolean): DriveItem {
  const { id, name, type, parent_id, project_id, file_type, catalog, module, user_name, is_top } = row
  return {
    ...{ id, name, type, parent_id, project_id, file_type, catalog, module, user_name, is_top },
    size: inKilobytes(row.bytes),
    createtime: showTime(row.created_at),
    is_creator: isCreator ? 1 : 0,
    get_dish_type: driveRights[level],
  }
}
