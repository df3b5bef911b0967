/*
 * Removes records for good, together with the usage records of a register. Callers first get the
 * record from `removable`, which checks and deletes nothing, or answer for the right themselves,
 * since `removeForGood` asks for none.
 */
import { requireLatest } from '../../core/changes'
import type { Call } from '../../core/family'
import type { Database } from '../../core/database'
import { refuse } from '../../core/reply'
import { templates } from './templates'
import { endFollows } from '../messages/follows'
import { settleNews } from '../messages/marks'
import { findRecord, templateOfRecord, type StoredRecord } from './records'
import { countUse } from './registers'
import { requireChange } from './rights'
import { unlink } from './unlink'

/** A record that the caller may delete. */
export function removable(call: Call<'id' | 'updatetime'>): StoredRecord {
  const record = findRecord(call.db, call.params.id('id')) ?? refuse('该记录不存在或已删除')
  requireChange(call, record, 'delete')
  requireLatest(call, record)
  templateOfRecord(record).checkRemoval?.(call.db, record)
  return record
}

export function removeForGood(db: Database, record: StoredRecord): void {
  // The list is complete before the first deletion: register 7 with uses 12 and 15 gives 7, 12,
  // 15.
  for (const id of [record.id, ...usesOf(db, record)]) {
    unlink(db, id)
    endFollows(db, id)
    // What lies in the bin has been settled there; the news of its deletion hold.
    if (!findRecord(db, id)?.deleted_at) settleNews(db, id)
    // Comes after the look at `deleted_at`, which needs the row.
    db.run('delete from form_records where id = ?', id)
  }
  // Counts once the row is gone, so a register with three uses now shows two; without a parent
  // template nothing happens.
  countUse(db, templateOfRecord(record), record, record.ext1)
}

/** The usage records of a register, which go with it. */
export function usesOf(db: Database, record: StoredRecord): number[] {
  const { title } = templateOfRecord(record)
  const template = templates.find(({ parent }) => parent === title)
  if (!template) return []
  // Uses in the recycle bin are included, as `deleted_at` isn't asked for. `ext1` holds the
  // register's id as text.
  const uses = db.all<{ id: number }>(
    'select id from form_records where company_id = ? and form_id = ? and project_id = ? and ext1 = ?',
    record.company_id,
    template.id,
    record.project_id,
    String(record.id),
  )
  return uses.map(({ id }) => id)
}
