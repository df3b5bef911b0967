import type { Place } from '../../core/access'
import type { Database } from '../../core/database'
import { keepCited } from './links'
import { fieldsOfRecord, findRecord, storeFields } from './records'

/** Takes a record out of the links of all others. */
export function unlink(db: Database, { id, company_id }: Pick<Place, 'company_id'> & { id: number }): void {
  const citing = db.all<{ record_id: number }>(
    `select c.record_id from form_cites c join form_records r on r.id = c.record_id
     where c.cited_id = ? and r.company_id = ?`,
    id,
    company_id,
  )
  for (const { record_id } of citing) {
    const record = findRecord(db, record_id)!
    const fields = fieldsOfRecord(db, record_id)
    keepCited(record, fields, (cited) => cited !== id)
    db.run('update form_records set cite_id = ? where id = ?', record.cite_id, record_id)
    storeFields(db, record_id, record, fields)
  }
}
