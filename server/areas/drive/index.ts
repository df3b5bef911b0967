/*
 * Ties the drive's tables, its upgrade steps and its operations into one family. Most operations
 * go straight to handlers of the neighbouring modules; two are answered here, the note that a file
 * was looked at and the list of a company's projects. The rows written for a look are those that
 * `listDrive` reads back for `is_look`.
 */
import { companyOf } from '../../core/access'
import type { Family } from '../../core/family'
import { pageOf } from '../../core/paging'
import { done, refuse } from '../../core/reply'
import { now } from '../../core/time'
import { removeExpired } from './bin'
import { completeBookFolders } from './books'
import { driveCapacity } from './capacity'
import { addItem, changeItem } from './change'
import { FILE } from './entries'
import { listDrive } from './list'
import { addStaff, changeStaff, removeStaff } from './changeMembers'
import { listMembers } from './members'
import { completeNameIndex, nameIndexTables } from './nameIndex'
import { accessTo } from './rights'
import { byName, completeSortKeys } from './sortKey'
import { listStaff } from './staff'
import { driveTables } from './tables'

/** The drive: shared spaces, and the folders of applications and records, with files that are stored already. */
export const driveFamily: Family = {
  tables: driveTables + nameIndexTables,
  upgrade: (db) => {
    completeBookFolders(db)
    completeNameIndex(db)
    completeSortKeys(db)
    removeExpired(db)
  },
  operations: {
    dish_list: listDrive,
    add_dish: addItem,
    edit_dish: changeItem,

    look_dish: (call) => {
      // Throws for an entry that is deleted or closed to the caller, so no look is noted for it.
      const { entry } = accessTo(call, call.params.id('dish_id'))
      if (entry.type !== FILE) refuse('请选择文件')
      call.db.run(
        `insert into drive_views (user_id, item_id, viewed_at) values (?1, ?2, ?3)
         on conflict do update set viewed_at = ?3`,
        call.user.id,
        entry.id,
        now(),
      )
      return done('操作成功')
    },

    dish_staff_list: listMembers,
    add_dish_staff: addStaff,
    user_cut_auth: changeStaff,
    del_dish_staff: removeStaff,
    staff_list: listStaff,
    qvBankInfo: driveCapacity,

    getDepartmentList: (call) => {
      const { companyId } = companyOf(call)
      const order = call.params.text('orderby')
      // The sent order only chooses between two fixed texts and is not put into the SQL itself. A
      // project without entries has a null sum, which SQLite sorts last in descending order.
      const projects = call.db.all<{ id: number; project_name: string; logo: string }>(
        `select p.id, p.project_name, p.logo from projects p where p.company_id = ?
         order by ${order === 'sizeDesc' ? `(${sizeOfDrive}) desc, p.id` : 'p.id desc'}`,
        companyId,
      )
      if (order === 'nameDesc') projects.sort(byName(({ project_name }) => project_name))
      return pageOf(projects, call.params)
    },
  },
}

/**
 * Stops at the top level because a folder's row carries the bytes of its files; adding the lower
 * levels would count them twice. `p` is the project of the query around it.
 */
const sizeOfDrive = `select sum(bytes) from drive_items d
  where d.company_id = p.company_id and d.project_id = p.id and d.parent_id = 0 and d.deleted_at is null`
