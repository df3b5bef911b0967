import type { Place } from '../../core/access'
import type { Database } from '../../core/database'
import { templateOf, type Template } from './templates'

/** Keeps on a register how often it was used and when last, after one of their usage records has changed. */
export function countUse(
  db: Database,
  { parent, id: formId }: Template,
  { company_id, project_id }: Place,
  register: string,
): void {
  if (!parent) return
  db.run(
    `update form_records as r set (ext5, ext6) = (
       select coalesce(max(cast(nullif(u.ext5, '') as integer)), r.created_at), count(*) from form_records u
       where u.company_id = r.company_id and u.form_id = ? and u.project_id = r.project_id
         and u.ext1 = ? and u.deleted_at is null
     ) where r.company_id = ? and r.form_id = ? and r.project_id = ? and r.id = ?`,
    formId,
    register,
    company_id,
    templateOf(parent).id,
    project_id,
    Number(register) || 0,
  )
}
