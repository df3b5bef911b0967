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
  const { id: formId, object } = templateOf('物料库')!
  const first = nextId(db, 'record', 2 * items)
  const rows = `with recursive numbers (n) as (select 0 union all select n + 1 from numbers where n + 1 < ?1)`
  db.transaction(() => {
    db.run(
      `${rows} insert into form_records
         (company_id, form_id, project_id, id, name, created_by, updated_by, created_at, updated_at)
       select ?2, ?3, 0, ?4 + n, '材料 ' || n, 0, 0, 0, 0 from numbers`,
      items,
      companyId,
      formId,
      first,
    )
    db.run(
      `${rows} insert into form_contents (record_id, search_text, data_object)
       select ?2 + n, '材料 ' || n, ?3 from numbers`,
      items,
      first,
      JSON.stringify(object.map((field) => ({ ...field, value: field.title }))),
    )
    db.run(
      `${rows} insert into stock_items
         (id, company_id, project_id, material_id, name, received, sum, log_count, first_receipt, updated_at)
       select ?2 + ?1 + n, ?3, ?4, ?2 + n, '材料 ' || n, 900, n, ?5, ?2, n from numbers`,
      items,
      first,
      companyId,
      projectId,
      entries / items,
    )
    db.run(
      `${rows} insert into stock_entries (item_id, record_id, line, kind, num, user_id, created_at)
       select ?2 + n % ?3, n, 0, 'issue', 1, 0, n from numbers`,
      entries,
      first + items,
      items,
    )
  })
}
