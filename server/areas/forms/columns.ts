import type { RecordColumns } from '../../../src/service/types/formRecord'
import type { Params } from '../../core/params'
import { refuse } from '../../core/reply'

/** The columns of a record that the app writes. All of them are texts here, as they arrive. */
export type Columns = Record<keyof RecordColumns, string>
export type Column = keyof Columns

const states = ['check_status', 'check_status2', 'check_status3'] as const satisfies Column[]
export const amounts = ['price1', 'price2', 'cost_num'] as const satisfies Column[]
const texts = [
  'cite_id',
  'distinct_val',
  'reamrk',
  'ext1',
  'ext2',
  'ext3',
  'ext4',
  'ext5',
  'ext6',
  'search_find1',
  'search_find2',
  'search_find3',
  'search_find4',
  'search_find5',
] as const satisfies Column[]

export const columns: readonly Column[] = [...states, ...amounts, ...texts]

export const isColumn = (name: unknown): name is Column => (columns as readonly unknown[]).includes(name)

const isState = (column: Column) => (states as readonly Column[]).includes(column)

/** What a column holds that nobody has filled: a state is 0 then. */
export const unset = (column: Column) => (isState(column) ? '0' : '')

export const emptyColumns = (): Columns =>
  Object.fromEntries(columns.map((column) => [column, unset(column)])) as Columns

/** Those among the parameters, in the form in which they are stored. */
export function columnsIn(params: Params<Column>): Partial<Columns> {
  return Object.fromEntries(
    columns
      .filter((column) => params.has(column))
      .map((column) => [column, stored(column, params.text(column))]),
  )
}

/** Refuses what can't stand in the column: lists sort by the states and add up the amounts. */
export function stored(column: Column, value: string): string {
  if ((amounts as readonly Column[]).includes(column)) return amount(value)
  if (!isState(column)) return value
  return /^\d{0,9}$/.test(value.trim()) ? value.trim() : refuse('状态有误')
}

/**
 * "12,000.50" and "12000.50" are the same amount, while "1200,50" is none. A missing one is empty, and one beyond all sums is
 * none either.
 */
export function amount(value: string): string {
  const plain = value.replace(/\s/g, '').replace(/[,，](?=\d{3})/g, '')
  return /^([+-]?\d{1,15}(\.\d+)?)?$/.test(plain) ? plain : refuse('请输入正确的数字')
}
