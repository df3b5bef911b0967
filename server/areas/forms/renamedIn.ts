import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import type { Column } from './columns'
import { fieldOf, valueOf } from './fields'
import { fieldsOfRecord, findRecord, nameOf, storeFields, templateOfRecord } from './records'
import { templateOf, type FormName } from './templates'

interface Naming {
  title: FormName
  /** The column with the id of what they name, and the field with its name. */
  column: Column
  field: string
}

/** For `afterChange`: the records that name one by this field of it follow its new name. */
export const renamedIn =
  (named: string, { title, column, field }: Naming) =>
  ({ db }: Pick<Call, 'db'>, id: number): void => {
    const record = findRecord(db, id)
    if (!record) return
    const name = valueOf(fieldsOfRecord(db, id), named)
    const naming = db.all<{ id: number }>(
      `select id from form_records where company_id = ? and form_id = ? and project_id = ? and ${column} = ?`,
      record.company_id,
      templateOf(title).id,
      record.project_id,
      String(id),
    )
    for (const { id } of naming) nameIn(db, id, field, name)
  }

/** Writes in a record how what it names is called by now. It counts as no change of the record. */
export function nameIn(db: Database, id: number, title: string, name: string): void {
  const fields = fieldsOfRecord(db, id)
  const field = fieldOf(fields, title)
  if (!field || field.value === name) return
  field.value = name
  const record = findRecord(db, id)!
  db.run('update form_records set name = ? where id = ?', nameOf(templateOfRecord(record), fields), id)
  storeFields(db, id, record, fields)
}
