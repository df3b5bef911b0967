/*
 * Builds a space with very many files, a million by default, to measure the drive at size. Folders
 * go through `addEntry`, while one SQL statement for each folder writes its files directly. The
 * name index and sort keys are therefore completed afterwards.
 */
import { OWNS } from '../../../../src/service/driveRights'
import type { Database } from '../../../core/database'
import { nextId } from '../../../core/ids'
import { addEntry, FOLDER, SPACE } from '../entries'
import { completeNameIndex } from '../nameIndex'
import { completeSortKeys } from '../sortKey'

/** Fills a space of the user with large folders, for measuring, and returns one of them. The database does the work. */
export function manyFiles(
  db: Database,
  companyId: number,
  userId: number,
  folders = 100,
  filesInFolder = 10_000,
) {
  const call = { db, user: { id: userId, username: '', mobile: '' } }
  const at = { companyId, projectId: 0 }
  // One transaction for the whole tree: a failure leaves no half-filled space behind.
  const folder = db.transaction(() => {
    const root_id = addEntry(call, at, { type: SPACE, name: '影像档案' })
    db.run('insert into drive_members values (?, ?, ?)', root_id, userId, OWNS)
    let folder = root_id
    for (let number = 1; number <= folders; number++) {
      // Each tenth folder lies within the one before it.
      const parent_id = number % 10 ? root_id : folder
      // The file rows are written past `addEntry`, so the folder is given their total here: 10,000
      // * 2048 = 20,480,000 bytes.
      const bytes = filesInFolder * 2048
      folder = addEntry(call, at, { type: FOLDER, name: `第 ${number} 批`, parent_id, root_id, bytes })
      db.run(
        `with recursive numbers (n) as (select 0 union all select n + 1 from numbers where n + 1 < ?1)
         insert into drive_items (id, company_id, parent_id, root_id, type, name, file_type, catalog, bytes, created_by)
         select ?2 + n, ?3, ?4, ?5, 2, '照片 ' || (n * 7919 % ?1) || '.jpg', 'img', '/files/' || n, 2048, ?6 from numbers`,
        filesInFolder,
        nextId(db, 'record', filesInFolder),
        companyId,
        folder,
        root_id,
        userId,
      )
    }
    // The last folder made; with 100 folders it is number 100, which lies within number 99.
    return folder
  })
  completeNameIndex(db)
  completeSortKeys(db)
  return folder
}
