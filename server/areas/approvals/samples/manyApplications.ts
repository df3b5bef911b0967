/*
 * Copies one application many times in a single SQL statement and derives the list entries from
 * the copies, so no row passes through JavaScript. Both later inserts find the copies by their id
 * range, which is why the ids are reserved as a block first and the applications are written
 * before the entries.
 */
import type { Database } from '../../../core/database'
import { nextId } from '../../../core/ids'
import { DECIDED, OWN, WAITING } from '../applications/entries'

/** One in so many waits for its approver; the others are decided. */
const WAITING_ONE_IN = 1000

/** Fills a company with copies of its first application that one person decides on, for measuring. */
export function manyApplications(db: Database, companyId: number, approverId: number, count = 100_000): void {
  // The statements add n to the first id of each block; with a count of 100,000, n runs from 0 to
  // 99,999.
  const [firstId, examineId] = [nextId(db, 'record', count), nextId(db, 'record', count)]
  db.transaction(() => {
    // min(n % 1000, 1) gives status 0 to n = 0, 1000, 2000 and so on and 1 to the others, so 100
    // of 100,000 wait. Each copy is a minute older than the one before. Without an application to
    // copy, the join yields no rows.
    db.run(
      `with recursive numbers (n) as (select 0 union all select n + 1 from numbers where n + 1 < ?1)
       insert into approval_applications (id, examine_id, company_id, project_id, template_id, template_name, user_id,
         code, status, is_opinion, is_countersign_auth, label_list, words, flow, created_at)
       select ?2 + n, ?3 + n, company_id, project_id, template_id, template_name, user_id,
         'B' || n, min(n % ?4, 1), is_opinion, is_countersign_auth, label_list, words, flow, created_at - n * 60
       from numbers, (select * from approval_applications where company_id = ?5 order by id limit 1)`,
      count,
      firstId,
      examineId,
      WAITING_ONE_IN,
      companyId,
    )
    const copies = 'from approval_applications where id >= ? and id < ?'
    db.run(
      `insert into approval_entries (user_id, list, application_id, at)
       select ?, iif(status, ?, ?), id, created_at ${copies}`,
      approverId,
      DECIDED,
      WAITING,
      firstId,
      firstId + count,
    )
    // The copies share the user_id of their source, so these entries all go to one applicant.
    db.run(
      `insert into approval_entries (user_id, list, application_id, at) select user_id, ?, id, created_at ${copies}`,
      OWN,
      firstId,
      firstId + count,
    )
  })
}
