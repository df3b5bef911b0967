import type { ExtSelectEntry, RecordQuery } from '../../../src/service/types/formRecord'
import type { Value } from '../../core/database'
import type { Params } from '../../core/params'
import { refuse } from '../../core/reply'
import { startOf } from '../../core/time'
import { isColumn, type Column } from './columns'
import { matching } from './searchIndex'

/** Conditions on the records r, joined by "and". */
export class Conditions {
  private readonly parts: string[] = []
  readonly values: Value[] = []

  /** The condition is written here, never made of text from outside. */
  add(part: string, ...values: Value[]): void {
    this.parts.push(part)
    this.values.push(...values)
  }

  toString(): string {
    return this.parts.map((part) => `(${part})`).join(' and ')
  }
}

/** Columns that a list filters with a parameter of the same name: one value, or several joined by commas. */
const plainFilters = ['check_status', 'check_status2', 'check_status3', 'distinct_val', 'form_id'] as const

/** The list of one-value lists that follows "in", as one parameter. */
const ANY_OF = 'in (select value from json_each(?))'

export function addFilters(conditions: Conditions, params: Params<keyof RecordQuery>): void {
  for (const column of plainFilters) {
    const wanted = params.data(column)
    if (!wanted) continue
    const isText = column === 'distinct_val'
    const list = wanted.split(',').map((value) => (isText ? value : Number(value)))
    conditions.add(`r.${column} ${ANY_OF}`, JSON.stringify(list))
  }
  const cited = params.ids('cite_id')
  if (cited.length) {
    conditions.add(
      `r.id in (select record_id from form_cites where cited_id ${ANY_OF})`,
      JSON.stringify(cited),
    )
  }
  const tag = params.text('keywords3')
  if (tag) conditions.add('r.search_find3 = ?', tag)
  // One price for each material: the latest.
  if (params.number('is_distinct')) {
    conditions.add(`not exists (
      select 1 from form_records n where n.company_id = r.company_id and n.form_id = r.form_id
        and n.project_id = r.project_id and n.distinct_val = r.distinct_val and n.distinct_val <> ''
        and n.deleted_at is null and (n.updated_at, n.id) > (r.updated_at, r.id)
    )`)
  }
}

/** Finds the text that a list sends, at these places of the search index. */
export function addKeyword(conditions: Conditions, params: Params<'keyword'>, places: string[]): void {
  const keyword = params.text('keyword').trim().toLowerCase()
  if (!keyword) return
  conditions.add(
    'r.id in (select rowid from record_texts where record_texts match ?)',
    matching(places, keyword),
  )
}

/** More than any page sends. Each is tried on each record of a book. */
const MOST_CONDITIONS = 10

/** What a list sends as "ext_select": conditions on columns, and orders. */
export type ExtSelect = ReturnType<typeof extSelectIn>
export function extSelectIn(params: Params<'ext_select'>) {
  const entries = params.list<ExtSelectEntry>('ext_select')
  return entries.length > MOST_CONDITIONS ? refuse('筛选条件过多') : entries
}

export function addExtSelect(conditions: Conditions, entries: ExtSelect): void {
  for (const { field, type, val } of entries) {
    if (!isColumn(field)) continue
    const wanted = String(val ?? '')
    if (type === 'in') conditions.add(`r.${field} = ?`, wanted)
    if (type === 'find') conditions.add(`instr(',' || r.${field} || ',', ?)`, `,${wanted},`)
    if (type === 'between') addPeriod(conditions, field, ...wanted.split(','))
    if (type === 'month_date') addPeriod(conditions, field, wanted, nextMonth(wanted))
  }
}

function addPeriod(conditions: Conditions, column: Column, first = '', end = ''): void {
  conditions.add(
    `r.${column} <> '' and cast(r.${column} as integer) >= ? and cast(r.${column} as integer) < ?`,
    startOf(first),
    startOf(end),
  )
}

function nextMonth(month: string): string {
  const [year = 0, number = 0] = month.split('-').map(Number)
  return number < 12 ? `${year}-${String(number + 1).padStart(2, '0')}` : `${year + 1}-01`
}
