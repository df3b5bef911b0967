import type { Workspace } from '../../core/access'
import type { Call } from '../../core/family'
import { nextId } from '../../core/ids'

const FOLDER = 1

/** Makes a folder, at the top unless another one holds it, and returns its id. */
export function createFolder(
  { db, user }: Pick<Call, 'db' | 'user'>,
  { companyId, projectId }: Pick<Workspace, 'companyId' | 'projectId'>,
  name: string,
  parentId = 0,
): number {
  const id = nextId(db)
  db.run(
    `insert into drive_items (id, company_id, project_id, parent_id, type, name, file_type, created_by)
     values (?, ?, ?, ?, ${FOLDER}, ?, 'folder', ?)`,
    id,
    companyId,
    projectId,
    parentId,
    name,
    user.id,
  )
  return id
}
