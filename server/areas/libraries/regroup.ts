import type { SupplierGroup } from '../../../src/service/types/formField'
import type { Database } from '../../core/database'
import type { Author } from '../../core/family'
import { readJson } from '../../core/params'
import { isRow } from '../forms/fieldShape'
import { indexAgain, indexAllAgain } from '../forms/indexAgain'
import { templateOf } from '../forms/templates'

/** What becomes of a group; undefined when it has gone. */
type Change = (group: SupplierGroup) => SupplierGroup | undefined

/** Tells the suppliers of a group, deleted ones too, that it has changed, or that it has gone. */
export function regroup(db: Database, id: number, change: Change): Promise<void> {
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
  return indexAllAgain(
    db,
    suppliers.map((supplier) => supplier.id),
  )
}

/** Somebody may have renamed or deleted a group while the supplier was written. */
export function followGroups({ db }: Pick<Author, 'db'>, supplierId: number): void {
  const isChanged = changeGroups(db, supplierId, (group) => {
    const present = db.get<{ group_name: string }>(
      'select group_name from supplier_groups where id = ?',
      Number(group.id),
    )
    return present && { ...group, ...present, value: present.group_name }
  })
  if (isChanged) indexAgain(db, supplierId)
}

/** Writes the groups alone: all else in a supplier can be long. */
function changeGroups(db: Database, supplierId: number, change: Change): boolean {
  const field = db.get<{ place: number; option: string | null }>(
    `select f.key as place, f.value ->> 'option' as option from form_contents c, json_each(c.data_object) f
     where c.record_id = ? and f.value ->> 'type' = '组别'`,
    supplierId,
  )
  const before = readJson(field?.option ?? '')
  if (!field || !Array.isArray(before)) return false
  const groups = (before.filter(isRow) as unknown as SupplierGroup[]).flatMap((group) => change(group) ?? [])
  const option = JSON.stringify(groups)
  if (option === field.option) return false
  db.run(
    `update form_contents set data_object = json_set(data_object, '$[' || ? || '].option', json(?)) where record_id = ?`,
    field.place,
    option,
    supplierId,
  )
  const ext1 = groups.map(({ id }) => id).join(',') || '-1'
  db.run('update form_records set ext1 = ? where id = ?', ext1, supplierId)
  return true
}
