import type { Database } from '../../core/database'

const CITING = '(select record_id from form_cites where cited_id = ?)'

/** Lets no other record refer to this one any more. Their lists of links show nothing of what is gone, and stay as they are. */
export function unlink(db: Database, id: number): void {
  db.run(
    `update form_records set cite_id = trim(replace(',' || cite_id || ',', ?, ','), ',') where id in ${CITING}`,
    `,${id},`,
    id,
  )
  const reference = `"cite_id":"${id}"`
  db.run(
    `update form_contents set data_object = replace(data_object, ?, '"cite_id":""')
     where record_id in ${CITING} and instr(data_object, ?)`,
    reference,
    id,
    reference,
  )
  db.run('delete from form_cites where cited_id = ?', id)
}
