import type { DriveHit } from '../../../src/service/types/search'
import type { Workspace } from '../../core/access'
import type { Call, CallOf } from '../../core/family'
import { pageOf, type Paged } from '../../core/paging'
import { holding } from '../../core/pairs'
import { isAllowed } from '../../core/reply'
import { FILE, SPACE } from './entries'
import { accessTo, visible } from './rights'

/** Nobody looks through more. */
const MOST_HITS = 100

/** Files by a piece of their name, the newest first: of the project department, or on the company side of all drives. */
export function searchDrive(call: CallOf<'searchAllDate'>, at: Workspace, keyword: string): Paged<DriveHit> {
  const { db, params } = call
  const wanted = holding(keyword.toLowerCase())
  const [files, isWanted] = wanted
    ? ['drive_search s cross join drive_items d on d.id = s.rowid', 's.drive_search match ?1']
    : ['drive_items d', '?1 is not null']
  const found = db.all<DriveHit & { id: number }>(
    `select d.id, d.name, d.catalog, d.file_type, d.company_id, d.project_id, c.name as company_name,
       coalesce(p.project_name, '') as project_name
     from ${files} join companies c on c.id = d.company_id left join projects p on p.id = d.project_id
     where ${isWanted} and d.type = ${FILE} and d.deleted_at is null
       and +d.root_id in (select value from json_each(?2))
     order by ${wanted ? 's.rowid' : 'd.id'} desc limit ${MOST_HITS}`,
    wanted,
    JSON.stringify(openRoots(call, at)),
  )
  return pageOf(visible(call, found), params)
}

/** The spaces and the folders of applications with something in them that the caller may see. */
const openRoots = (call: Call, { companyId, projectId }: Workspace): number[] =>
  call.db
    .all<{ id: number }>(
      `select id from drive_items where company_id = ?1 and (?2 = 0 or project_id = ?2) and parent_id = 0
         and (type = ${SPACE} or menu_id > 0) and deleted_at is null and bytes > 0`,
      companyId,
      projectId,
    )
    .map(({ id }) => id)
    .filter((id) => isAllowed(() => accessTo(call, id)))
