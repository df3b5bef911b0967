/*
 * Writes made-up items and issue entries straight into the stock tables, in one transaction and
 * without `followRecord` or `count`.
 */
import type { Database } from '../../../core/database'
import { nextId } from '../../../core/ids'
import { templateOf } from '../../forms/templates'

/** Fills the stock of a project department with what came in and went out over many years, for measuring. */
export function longStock(
  db: Database,
  companyId: number,
  projectId: number,
  items = 500,
  entries = 100_000,
) {
  const first = nextId(db, 'record', items)
  const fields = templateOf('物料库').object.map(({ id, title, type }) => ({
    id,
    title,
    type,
    value: title,
  }))
  // Yields the numbers from 0 to ?1 - 1.
  const rows = `with recursive numbers (n) as (select 0 union all select n + 1 from numbers where n + 1 < ?1)`
  db.transaction(() => {
    // `log_count` is 100,000 / 500 = 200 by default; it is whole as long as `entries` is a
    // multiple of `items`.
    db.run(
      `${rows} insert into stock_items
         (id, company_id, project_id, material_id, data_object, received, sum, log_count, updated_at)
       select ?2 + n, ?3, ?4, n, ?5, 900, n, ?6, n from numbers`,
      items,
      first,
      companyId,
      projectId,
      JSON.stringify(fields),
      entries / items,
    )
    // The remainder spreads the entries evenly: with 500 items, the numbers 0, 500 and 1000 fall
    // on the first.
    db.run(
      `${rows} insert into stock_entries (item_id, record_id, line, kind, num, user_id, created_at)
       select ?2 + n % ?3, n, 0, 'issue', 1, 0, n from numbers`,
      entries,
      first,
      items,
    )
  })
}
