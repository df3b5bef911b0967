import type { SupplierGroup } from '../../../src/service/types/formField'
import type { Database } from '../../core/database'
import type { Author } from '../../core/family'
import { isRow } from '../forms/fieldShape'
import { fieldsOfRecord, findRecord, storeFields } from '../forms/records'
import { templateOf } from '../forms/templates'

/** What becomes of a group; undefined when it has gone. */
type Change = (group: SupplierGroup) => SupplierGroup | undefined

/** Tells the suppliers of a group, deleted ones too, that it has changed, or that it has gone. */
export function regroup(db: Database, id: number, change: Change): void {
  const suppliers = db.all<{ id: number }>(
    `select s.id from supplier_groups g join form_records s
       on s.company_id = g.company_id and s.form_id = ? and s.project_id = 0
     where g.id = ? and instr(',' || s.ext1 || ',', ',' || g.id || ',')`,
    templateOf('供应商库').id,
    id,
  )
  for (const supplier of suppliers) {
    changeGroups(db, supplier.id, (group) => (Number(group.id) === id ? change(group) : group))
  }
}

/** Somebody may have renamed or deleted a group while the supplier was written. */
export function followGroups({ db }: Pick<Author, 'db'>, supplierId: number): void {
  changeGroups(db, supplierId, (group) => {
    const present = db.get<{ group_name: string }>(
      'select group_name from supplier_groups where id = ?',
      Number(group.id),
    )
    return present && { ...group, ...present, value: present.group_name }
  })
}

function changeGroups(db: Database, supplierId: number, change: Change): void {
  const record = findRecord(db, supplierId)
  const fields = record ? fieldsOfRecord(db, supplierId) : []
  const field = fields.find((other) => other.type === '组别')
  if (!record || !field?.option?.length) return
  const before = JSON.stringify(field.option)
  field.option = field.option.filter(isRow).flatMap((group) => change(group) ?? [])
  if (JSON.stringify(field.option) === before) return
  record.ext1 = field.option.map((group) => group.id).join(',') || '-1'
  db.run('update form_records set ext1 = ? where id = ?', record.ext1, record.id)
  storeFields(db, record.id, record, fields)
}
