import type { FormField } from '../../../src/service/types/formField'
import { columns, unset, type Column, type Columns } from './columns'
import { fieldOf, valueOf } from './fields'
import type { Template } from './templates'

/** An emptied form never empties these. */
const lasting: Column[] = [
  'check_status',
  'check_status2',
  'check_status3',
  'distinct_val',
  'reamrk',
  'search_find1',
  'search_find2',
  'search_find3',
  'search_find4',
  'search_find5',
]

/** States that a choice decides. Its first one is 0, which the record form sends as nothing. */
const chosen: [state: Column, field: string][] = [
  ['check_status', '类别'],
  ['check_status2', '合同类型'],
]

/** The columns after the record form saved: what was sent, upon what was there. */
export function savedColumns(
  { own = [], copied = {}, complete }: Template,
  before: Columns,
  sent: Partial<Columns>,
  fields: FormField[],
): Columns {
  const after = Object.fromEntries(columns.map((column) => [column, before[column]])) as Columns
  for (const [state, title] of chosen) {
    const isChoice = fieldOf(fields, title)?.type === '单选框' && !own.includes(state)
    if (isChoice && sent[state] === '') after[state] = '0'
  }
  for (const [column, value] of Object.entries(sent) as [Column, string][]) {
    if (!own.includes(column) && (value !== '' || !lasting.includes(column))) {
      after[column] = value || unset(column)
    }
  }
  for (const [column, title] of Object.entries(copied) as [Column, string][]) {
    after[column] = valueOf(fields, title)
  }
  complete?.(after, fields, before)
  return after
}
