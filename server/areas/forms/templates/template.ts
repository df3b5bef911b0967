import { createHash } from 'node:crypto'
import type { ApplicationName } from '../../../../src/service/applications'
import type { RecordStep } from '../../../../src/service/recordSteps'
import type { FormField } from '../../../../src/service/types/formField'
import type {
  ColumnsChange,
  FormRecord,
  FormRecordDetails,
  SumByStatus,
} from '../../../../src/service/types/formRecord'
import type { RecordWriter } from '../../../sample/writer'
import type { Place } from '../../../core/access'
import type { Database } from '../../../core/database'
import type { Call, CallOf } from '../../../core/family'
import type { Params } from '../../../core/params'
import type { Column, Columns } from '../columns'
import type { Conditions } from '../conditions'
import type { StoredRecord } from '../records'
import type { FormName } from '.'
import type { Draft } from './fields'

/** What the service does on its own with the records of a title. */
interface Rules {
  /** The application whose rights count for its records; by default that of the same title. */
  application: ApplicationName
  /** The records belong to the company, not to a project department. */
  ofCompany: boolean
  /** On the records of a register: the title of the register, whose project department they share. */
  parent?: FormName
  /** On records that can lie in a folder: the title of the folders, whose project department they share. */
  folder?: FormName
  /** The application on the company side that lists the records of all project departments. */
  companyApplication?: ApplicationName
  /** The fields whose values name a record in lists of links, follows and messages. */
  naming: string[]
  /** Columns that hold names, which lists show in place of what is in the field. */
  named?: ('ext3' | 'ext5')[]
  /** Lists give `username` beside the time of the last change, so it is whoever made that. */
  namedByChange?: boolean

  /** Columns that repeat a field, by its title, so that lists can sort and filter by it. */
  copied?: Partial<Record<Column, string>>
  /** Columns that detail pages and the service keep: what the record form sends for them doesn't count. */
  own?: Column[]
  /** Fills the columns that the record form leaves to the service; a new record has been without any. */
  complete?: (columns: Columns, fields: FormField[], before: Columns) => void
  /**
   * Refuses what can't stand beside what is stored by now, or brings it in step with that; the id is 0 for a new record.
   */
  check?: (
    columns: Columns,
    book: { db: Database; formId: number; place: Place; id: number; fields: FormField[] },
  ) => void
  /** Founds something else than a record, and answers its id. */
  found?: (call: CallOf<'saveForm'>, fields: FormField[]) => number
  /** Changes of state by their numbers. They arrive as a save of the whole record. */
  steps?: Partial<Record<RecordStep, Step>>
  /** Refuses single columns from a detail page that don't follow on what is there. */
  checkTurn?: (after: Columns, before: Columns, isCorrection: boolean) => void
  /** What the operation records say of single columns that a detail page has written, where "更新了" is too little. */
  told?: (after: Columns, before: Columns) => string | undefined
  /** What follows after a detail page has written single columns. */
  follow?: (call: Call<keyof ColumnsChange>, record: StoredRecord) => void

  /** What else changes with a record, in the same transaction: it is new, changed, deleted or restored. */
  afterChange?: (author: Pick<Call, 'db' | 'user'>, id: number, at?: number) => void

  /** How a correction is told of, by the number that its page sends along. */
  deeds?: Partial<Record<RecordStep, string>>
  /** What follows a correction; it gets the record as it was before. */
  afterCorrection?: (author: Pick<Call, 'db' | 'user'>, before: StoredRecord) => void

  /** Refuses to delete a record that others still need. */
  checkRemoval?: (db: Database, record: StoredRecord) => void
  /** They are deleted by way of the recycle bin. */
  recycled?: true

  /** What lists give beside the records, found for all of them at once, by their ids. */
  beside?: (db: Database, rows: StoredRecord[]) => Map<number, Partial<FormRecord>>
  /** What its lists add up in place of its own amounts. */
  sums?: (db: Database, records: Conditions) => SumByStatus[]
  /** What its detail page gets beside the record. */
  details?: (db: Database, record: StoredRecord) => Partial<FormRecordDetails>
  /** What refers to a record of it by other means than a form's fields, counted for each book of its project department. */
  citedBeside?: (db: Database, record: StoredRecord) => { form_title: string; count: number }[]

  /** What lists give beside the record. */
  listed?: (record: StoredRecord & { last_username: string }, fields: FormField[]) => Partial<FormRecord>

  /** Writes the records of the sample company. */
  sample?: (writer: RecordWriter) => void
}

/** Takes a record a step further: what it changes and what the operation records say. All else in the record stays. */
export type Step = (
  before: Columns,
  sent: Params<Column>,
  fields: FormField[],
  sentFields: FormField[],
  /** The caller has just taken this step, while the answer got lost. */
  isCorrection: boolean,
) => { columns: Partial<Columns>; info: string }

/** All that the service knows about one form title: one record book, library or register. */
export interface Template extends Rules {
  /** Records are stored under it: it never changes. */
  id: number
  title: FormName
  object: FormField[]
}

type Fields = (Draft | Draft[])[]

/** A title that is no application's says whose rights count. */
export function template<Title extends FormName>(
  id: number,
  title: Title,
  fields: Fields,
  ...rules: Title extends ApplicationName ? [Partial<Rules>?] : [Partial<Rules> & Pick<Rules, 'application'>]
): Template & { title: Title }
export function template(
  id: number,
  title: FormName & ApplicationName,
  fields: Fields,
  rules: Partial<Rules> = {},
): Template {
  const object = withIds(fields.flat(), title)
  return { id, title, object, application: title, ofCompany: false, naming: ['编号', '主题'], ...rules }
}

/** Fields without a fixed id get one from where they stand, so that it stays when others come and go. */
function withIds(fields: Draft[], path: string): FormField[] {
  return fields.map((field) => {
    const place = `${path}/${field.showwhere ?? ''}/${field.title}/${field.type}`
    const whole = { ...field, id: field.id ?? idOf(place) } as FormField
    if (whole.type === '分组') whole.arr = withIds(whole.arr, place)
    return whole
  })
}

function idOf(place: string): string {
  const digits = createHash('sha256').update(place).digest().readUIntBE(0, 6) % 1e11
  return `18${String(digits).padStart(11, '0')}`
}
