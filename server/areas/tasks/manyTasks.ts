import type { Database } from '../../core/database'
import { nextId } from '../../core/ids'

/** One in so many is still open. */
const OPEN_ONE_IN = 1000

/** Fills the first project department of a company with tasks that one person has handed out, for measuring. */
export function manyTasks(db: Database, companyId: number, userId: number, count = 100_000): void {
  db.run(
    `with recursive numbers (n) as (select 0 union all select n + 1 from numbers where n + 1 < ?1)
     insert into tasks (id, company_id, project_id, task_title, task_details, status, user_id, principal_man_id, created_at)
     select ?2 + n, company_id, project_id, task_title || n, task_details, iif(n % ?3, 3, 0), ?4, principal_man_id,
       created_at - n * 60
     from numbers, (select * from tasks where company_id = ?5 order by id limit 1)`,
    count,
    nextId(db, 'record', count),
    OPEN_ONE_IN,
    userId,
    companyId,
  )
}
