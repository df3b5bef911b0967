import type { Params } from '../../core/params'
import { isColumn } from './columns'
import type { ExtSelect } from './conditions'

const times = new Map([
  ['updatetime', 'updated_at'],
  ['createtime', 'created_at'],
  ['id', 'id'],
])
/** A column takes up to two. */
const MOST_TERMS = 10
const LATEST_FIRST = 'r.updated_at desc, r.id desc'

/** The order that a list asks for. Only names of columns that are known here get into the query. */
export function orderOf(params: Params<'order_key' | 'order_val'>, entries: ExtSelect): string {
  const wanted = [`${params.text('order_key')} ${params.text('order_val')}`]
  for (const { type, field, val } of entries) {
    if (type === 'sort') wanted.push(...`${field} ${val ?? ''}`.split(','))
  }
  return [...[...new Set(wanted.flatMap(termsOf))].slice(0, MOST_TERMS), LATEST_FIRST].join(', ')
}

function termsOf(text: string): string[] {
  const [name = '', direction = 'asc'] = text.trim().toLowerCase().split(/\s+/)
  const suffix = direction === 'desc' ? ' desc' : ''
  const time = times.get(name)
  if (time) return [`r.${time}${suffix}`]
  if (!isColumn(name)) return []
  return [`${numberIn(name)}${suffix}`, `r.${name}${suffix}`]
}

/** Numbers stand in their order between what is empty and the texts. */
const numberIn = (column: string) => `case
    when r.${column} = '' then -1e300
    when ltrim(r.${column}, '-') glob '[0-9]*' and ltrim(r.${column}, '-') not glob '*[^0-9.]*' then r.${column} + 0.0
    else 1e300
  end`
