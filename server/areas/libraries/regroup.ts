import type { SupplierGroup } from '../../../src/service/types/formField'
import type { Database } from '../../core/database'
import { isRow } from '../forms/fieldShape'
import { fieldsOfRecord, findRecord, storeFields } from '../forms/records'
import { templateOf } from '../forms/templates'

/** Tells the suppliers of a group, deleted ones too, that it has changed, or that it has gone. */
export function regroup(
  db: Database,
  id: number,
  change: (group: SupplierGroup) => SupplierGroup | undefined,
): void {
  const suppliers = db.all<{ id: number }>(
    `select s.id from supplier_groups g join form_records s
       on s.company_id = g.company_id and s.form_id = ? and s.project_id = 0
     where g.id = ? and instr(',' || s.ext1 || ',', ',' || g.id || ',')`,
    templateOf('供应商库').id,
    id,
  )
  for (const supplier of suppliers) {
    const record = findRecord(db, supplier.id)!
    const fields = fieldsOfRecord(db, supplier.id)
    const field = fields.find((other) => other.type === '组别')
    if (!field) continue
    field.option = (field.option ?? [])
      .filter(isRow)
      .flatMap((group) => (Number(group.id) === id ? (change(group) ?? []) : group))
    record.ext1 = field.option.map((group) => group.id).join(',') || '-1'
    db.run('update form_records set ext1 = ? where id = ?', record.ext1, record.id)
    storeFields(db, record.id, record, fields)
  }
}
