/*
 * Inserts `count` messages with a single statement, spread in turn over the company's projects and
 * six kinds; a company without projects gets none.
 */
import type { Database } from '../../core/database'
import { nextId } from '../../core/ids'
import { now } from '../../core/time'

/** Fills somebody's message boxes, for measuring: from every project department, about all kinds of things. */
export function manyMessages(db: Database, companyId: number, userId: number, count = 100_000): void {
  // Row n takes the nth reserved id and a time that rises with n, so both orders agree. One in
  // three stays unread, as `n % 3 > 0` is false for 0, 3, 6.
  db.transaction(() =>
    db.run(
      `with recursive numbers (n) as (select 0 union all select n + 1 from numbers where n + 1 < ?1),
         places (place, id) as (select row_number() over (order by id) - 1, id from projects where company_id = ?3)
       insert into messages
         (id, user_id, company_id, project_id, kind, title, record_id, name, text, is_read, created_at)
       select ?2 + n, ?4, ?3, p.id, 31 + n % 6, '签证单', 0, 'QZ-' || n, '有人新建了签证单', n % 3 > 0, ?5 - ?1 + n
       from numbers join places p on p.place = n % (select count(*) from places)`,
      count,
      nextId(db, 'record', count),
      companyId,
      userId,
      now(),
    ),
  )
}
