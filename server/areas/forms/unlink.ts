import type { Database } from '../../core/database'
import { allFields } from './fields'
import { fieldsOfRecord, findRecord, storeFields } from './records'

const without = (list: string, id: number) =>
  String(list)
    .split(',')
    .filter((cited) => cited !== String(id))
    .join(',')

/** Takes a record out of the links of all others. */
export function unlink(db: Database, id: number): void {
  const citing = db.all<{ record_id: number }>('select record_id from form_cites where cited_id = ?', id)
  for (const { record_id } of citing) {
    const record = findRecord(db, record_id)
    if (!record) continue
    const fields = fieldsOfRecord(db, record_id)
    for (const field of allFields(fields)) {
      if (field.cite_id) field.cite_id = without(field.cite_id, id)
      if (field.type !== '添加数据源') continue
      field.value = without(field.value ?? '', id)
      for (const group of field.list ?? []) {
        group.list = (group.list ?? []).filter((link) => Number(link.id) !== id)
        group.checked = (group.checked ?? []).filter((checked) => Number(checked) !== id)
        group.show = group.checked.length > 0
      }
    }
    record.cite_id = without(record.cite_id, id)
    db.run('update form_records set cite_id = ? where id = ?', record.cite_id, record_id)
    storeFields(db, record_id, record, fields)
  }
}
