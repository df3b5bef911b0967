import type { FormField } from '../../src/service/types/formField'
import type { LinkedFormGroup } from '../../src/service/types/linkedForms'
import type { UploadItem } from '../../src/service/types/uploadItem'
import type { Database } from '../core/database'
import type { User } from '../core/family'
import { emptyColumns, type Columns } from '../areas/forms/columns'
import { addRecord } from '../areas/forms/records'
import { countUse } from '../areas/forms/registers'
import { savedColumns } from '../areas/forms/savedColumns'
import { noteOperation } from '../core/operationRecords'
import { now } from '../core/time'
import { templateOf, type FormName } from '../areas/forms/templates'

export type Values = Record<string, unknown>
type Sent = Partial<Record<keyof Columns, string | number>>

interface Link {
  id: number
  title: string
  name: string
}

/** A record that was written, with the values that it was given. */
export interface Made extends Link {
  values: Values
}

const HOUR = 3600
const DAY = 24 * HOUR

/** A day of 2026, counted from its first. */
export const day = (number: number): string =>
  new Date(Date.UTC(2026, 0, 1) + number * DAY * 1000).toISOString().slice(0, 10)

export const seconds = (date: string): number => Date.parse(date) / 1000

/** The number of a sheet. */
export const serial = (prefix: string, number: number): string =>
  `${prefix}-2026-${String(number + 1).padStart(3, '0')}`

/** Takes the entries of a list in turn. */
export const nth = <Entry>(list: readonly Entry[], number: number): Entry =>
  list[number % list.length] as Entry

/** Writes records as the record form saves them, by the people of a project department in turn. */
export class RecordWriter {
  private readonly people: User[]
  private written = 0
  private readonly byTitle = new Map<string, Made[]>()

  constructor(
    readonly db: Database,
    readonly companyId: number,
    readonly projectId: number,
    readonly files: UploadItem[],
  ) {
    this.people = db.all<User>(
      `select u.id, u.username, u.mobile from project_members m join users u on u.id = m.user_id
       where m.project_id = ? order by m.id`,
      projectId,
    )
  }

  /** The sample records of a title. They are written when they are asked for first, so that others can refer to them. */
  made(title: FormName): Made[] {
    const known = this.byTitle.get(title)
    if (known) return known
    const made: Made[] = []
    this.byTitle.set(title, made)
    templateOf(title).sample?.(this)
    return made
  }

  /** The columns are those that the form would send, and the states that detail pages would have set since. */
  add(title: FormName, date: string, values: Values, sent: Sent = {}): Made {
    const template = templateOf(title)
    const user = nth(this.people, this.written++)
    const fields = structuredClone(template.object)
    for (const field of fields) this.fill(field, values)
    const columns = Object.fromEntries(Object.entries(sent).map(([name, value]) => [name, String(value)]))
    const before = { ...emptyColumns(), ...columns }
    // Whatever is added from now on is later.
    const time = Math.min(seconds(date) + (this.written % 9) * HOUR + (this.written % 53) * 60, now() - HOUR)
    const place = { company_id: this.companyId, project_id: template.ofCompany ? 0 : this.projectId }
    const id = addRecord(
      { db: this.db, user },
      template,
      place,
      { ...savedColumns(template, before, columns, fields), ...columns },
      fields,
      time,
    )
    template.afterChange?.({ db: this.db, user }, id, time)
    noteOperation({ db: this.db, user }, place, id, `新建了${title}`, time)
    const name = [values.编号, values.主题 ?? values.合同名称].map(textIn).filter(Boolean).join('  ')
    const made = { id, title, name, values }
    this.byTitle.get(title)?.push(made)
    return made
  }

  /** Signs a record, as whoever wrote it. */
  check(id: number): void {
    this.db.run('update form_records set checked_by = created_by, checked_at = updated_at where id = ?', id)
  }

  /** Keeps on a register how often it was used. */
  countUse(title: FormName, register: number): void {
    const place = { company_id: this.companyId, project_id: this.projectId }
    countUse(this.db, templateOf(title), place, String(register))
  }

  private fill(field: FormField, values: Values): void {
    if (field.title === '附件' && this.written % 3 === 1) Object.assign(field, { value: this.files })
    if (field.type === '分组' && !field.copy) for (const inner of field.arr) this.fill(inner, values)
    if (!(field.title in values)) return
    const value = values[field.title]
    // A value that is more than a text brings its own properties of the field.
    Object.assign(field, value instanceof Whole ? value.properties : { value })
  }
}

class Whole {
  constructor(readonly properties: Partial<Record<string, unknown>>) {}
}
/** The text that a record was given. */
export const textIn = (value: unknown) =>
  String((value instanceof Whole ? value.properties.value : value) ?? '')

/** What a picker or a control leaves with a field beside its value. */
export const whole = (properties: Partial<Record<string, unknown>>) => new Whole(properties)

/** A field that links records, and the column that goes with it. */
export function linksTo(...records: Link[]) {
  const cite_id = records.map(({ id }) => id).join()
  const titles = [...new Set(records.map(({ title }) => title))]
  const list = titles.map((title): LinkedFormGroup => {
    const linked = records.filter((record) => record.title === title)
    return {
      title,
      list: linked.map(({ id, name }) => ({
        id,
        name,
        title,
        module_id: templateOf(title)?.id ?? 0,
        selected: true,
      })),
      checked: linked.map(({ id }) => id),
      show: true,
      type: 1,
    }
  })
  return whole({ value: cite_id, cite_id, list })
}
