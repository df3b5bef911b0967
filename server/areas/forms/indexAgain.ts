import { setImmediate } from 'node:timers/promises'
import type { Database } from '../../core/database'
import { searchText } from './fields'
import { fieldsOfRecord } from './records'
import { indexRecords } from './searchIndex'

/** In milliseconds: so long others wait while a part of the records is taken in. */
const LONGEST_PART = 50

/** Lets a record be found by what its fields say by now. */
export function indexAgain(db: Database, id: number): void {
  db.run(
    'update form_contents set search_text = ? where record_id = ?',
    searchText(fieldsOfRecord(db, id)),
    id,
  )
  indexRecords(db, [id])
}

/** The same for any number of records. Others are served in between. */
export async function indexAllAgain(db: Database, ids: number[]): Promise<void> {
  for (let next = 0; next < ids.length;) {
    await setImmediate()
    const end = performance.now() + LONGEST_PART
    db.transaction(() => {
      do indexAgain(db, ids[next++]!)
      while (next < ids.length && performance.now() < end)
    })
  }
}
