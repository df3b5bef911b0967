import { applicationCalled, type ApplicationName } from '../../../src/service/applications'
import type { Database } from '../../core/database'
import { addEntry, FOLDER } from './entries'

/** The record books that have a folder for files of their own, beside those of their records. */
const titles: ApplicationName[] = ['修订竣工图', '工程款报审', '结算资料']

/** Gives the project departments that have none yet the folders of their record books. */
export function completeBookFolders(db: Database): void {
  const missing = db.all<{ companyId: number; projectId: number; title: string; menu_id: number }>(
    `select p.company_id as companyId, p.id as projectId, a.title, a.id as menu_id from projects p
     join applications a on a.id in (select value from json_each(?))
     where not exists (select 1 from drive_items where menu_id = a.id and menu_id > 0 and project_id = p.id)
     order by p.id, a.id`,
    JSON.stringify(titles.map((title) => applicationCalled(title).id)),
  )
  const nobody = { db, user: { id: 0, username: '', mobile: '' } }
  for (const { title, menu_id, ...at } of missing)
    addEntry(nobody, at, { type: FOLDER, name: title, menu_id })
}
