/*
 * Keeps a record in two parts: its row in form_records, and its fields as JSON in form_contents.
 * Adding or changing writes the row first; storeFields then renews what is derived from the
 * fields: search text, short form for lists, search index and cited ids. The record's name is
 * derived too, but stands in the row, so whoever stores fields has to write it as well.
 */
import type { FormField } from '../../../src/service/types/formField'
import type { Place } from '../../core/access'
import { timeAfter } from '../../core/changes'
import type { Call } from '../../core/family'
import type { Database } from '../../core/database'
import { insert, update } from '../../core/insert'
import { refuse } from '../../core/reply'
import { now } from '../../core/time'
import { templateById, templateOf, type Template, type FormName } from './templates'
import { columns, type Columns } from './columns'
import { searchText, valueOf } from './fields'
import { listedFields } from './listedFields'
import { indexRecords } from './searchIndex'
import { citedIds } from './links'

/** A record without its fields. */
export interface StoredRecord extends Columns, Place {
  id: number
  form_id: number
  name: string
  created_by: number
  updated_by: number
  created_at: number
  updated_at: number
  /**
   * In seconds; null while the record isn't in the recycle bin.
   */
  deleted_at: number | null
  checked_by: number | null
  checked_at: number | null
  sz_source: string
}

/**
 * Gives records in the recycle bin too, so callers have to look at `deleted_at` themselves or use
 * `existingRecord`.
 */
export function findRecord(db: Database, id: number): StoredRecord | undefined {
  const record = db.get<StoredRecord>('select * from form_records where id = ?', id)
  return record && withTexts(record)
}

/** The states are numbers in the table; everybody else has texts. */
export function withTexts<Row extends Columns>(row: Row): Row {
  // Changes the row that was passed in, not a copy: a state 1 becomes '1'.
  for (const column of columns) row[column] = String(row[column]) as Row[typeof column]
  return row
}

/** A record that is there for its users, so not one in the recycle bin. */
export function existingRecord(db: Database, id: number): StoredRecord {
  const record = findRecord(db, id)
  return record && !record.deleted_at ? record : refuse('该记录不存在或已删除')
}

/** The id, when a record of that title lies there; else 0. */
export function idOfRecord(
  db: Database,
  { company_id, project_id }: Place,
  title: FormName,
  id: number,
): number {
  const found = db.get<{ id: number }>(
    'select id from form_records where id = ? and form_id = ? and company_id = ? and project_id = ? and deleted_at is null',
    id,
    templateOf(title).id,
    company_id,
    project_id,
  )
  return found?.id ?? 0
}

export const templateOfRecord = (record: { form_id: number }): Template =>
  templateById(record.form_id) ?? refuse('该表单不存在')

/**
 * Reads the whole fields, not the shortened ones for lists; a record without contents has an empty
 * list.
 */
export function fieldsOfRecord(db: Database, id: number): FormField[] {
  const content = db.get<{ data_object: string }>(
    'select data_object from form_contents where record_id = ?',
    id,
  )
  return content ? (JSON.parse(content.data_object) as FormField[]) : []
}

export function addRecord(
  { db, user }: Pick<Call, 'db' | 'user'>,
  template: Template,
  place: Place,
  values: Columns,
  fields: FormField[],
  time = now(),
): number {
  const id = insert(db, 'form_records', {
    ...place,
    form_id: template.id,
    name: nameOf(template, fields),
    created_by: user.id,
    updated_by: user.id,
    created_at: time,
    updated_at: time,
    ...values,
  })
  // Needs the id that the insert has just given.
  storeFields(db, id, values, fields)
  return id
}

/** Writes the given columns, and the fields where they have changed too. */
export function changeRecord(
  { db, user }: Pick<Call, 'db' | 'user'>,
  record: StoredRecord,
  values: Partial<Columns>,
  fields?: FormField[],
): void {
  update(db, 'form_records', record.id, {
    ...values,
    ...(fields && { name: nameOf(templateOfRecord(record), fields) }),
    updated_by: user.id,
    updated_at: timeAfter(record.updated_at),
  })
  // `record` still holds the old columns. Without the new values over them, the cited ids would be
  // taken from what the record named before.
  if (fields) storeFields(db, record.id, { ...record, ...values }, fields)
}

/**
 * Replaces the contents as a whole and leaves the row alone, so neither `name` nor `updated_at`
 * follows from here.
 */
export function storeFields(db: Database, id: number, values: Columns, fields: FormField[]): void {
  const whole = JSON.stringify(fields)
  db.run(
    'insert or replace into form_contents (record_id, search_text, data_object, listed) values (?, ?, ?, ?)',
    id,
    searchText(fields),
    whole,
    listedFields(fields, whole),
  )
  // Gets only the id, so the new contents have to be stored by now.
  indexRecords(db, [id])
  // Clearing first drops citations that the fields no longer hold.
  db.run('delete from form_cites where record_id = ?', id)
  for (const cited of citedIds(values, fields)) {
    db.run('insert into form_cites (record_id, cited_id) values (?, ?)', id, cited)
  }
}

/** Messages and lists of links repeat it. */
const LONGEST_NAME = 250

export function nameOf({ naming, title }: Template, fields: FormField[]): string {
  // Fields of another kind keep what was in them before the kind was changed.
  const kinds = new Set(
    fields.flatMap((field) => (field.type === '单选框' ? `${field.title}|${field.value}` : [])),
  )
  // `showwhere` has the form title|value: with the choice 收支类型 at 支出, a field for 收支类型|收入 is left
  // out, while one without a condition stays.
  const ofKind = fields.filter(({ showwhere }) => !showwhere || kinds.has(showwhere))
  // Empty values go before joining, so 'A', '' and 'B' give 'A B' without a double space.
  const values = naming.map((name) => valueOf(ofKind, name)).filter(Boolean)
  return values.join(' ').slice(0, LONGEST_NAME) || title
}
