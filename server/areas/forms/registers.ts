import type { Database } from '../../core/database'
import type { Template } from './templates'

/** Keeps on a register how often it was used and when last, after one of their usage records has changed. */
export function countUse(db: Database, { parent, id: formId }: Template, register: string): void {
  if (!parent) return
  db.run(
    `update form_records as r set (ext5, ext6) = (
       select coalesce(max(cast(nullif(u.ext5, '') as integer)), r.created_at), count(*) from form_records u
       where u.company_id = r.company_id and u.form_id = ? and u.project_id = r.project_id
         and u.ext1 = ? and u.deleted_at is null
     ) where r.id = ?`,
    formId,
    register,
    Number(register),
  )
}
