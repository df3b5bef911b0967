/*
 * Adds up the form records behind a list in the way the parameters ask for. group_sum_type is
 * looked at first and picks sums by group; when it matches no case, sum_value may ask for the
 * single sum of cost_num, and otherwise the result is empty. The queries here put the conditions
 * into their where clause and bind the values beside it.
 */
import type { FormRecordList } from '../../../src/service/types/formRecord'
import type { Database } from '../../core/database'
import type { Params } from '../../core/params'
import { sumOf } from './tables'
import type { Conditions } from './conditions'
import type { Template } from './templates'

type Totals = Pick<FormRecordList, 'sum_price' | 'sum_num' | 'group_count'>

/** The totals that a list asks for, over all records that match and not just its page. */
export function totalsOf(
  db: Database,
  params: Params<'group_sum_type' | 'check_status2' | 'sum_value'>,
  conditions: Conditions,
  { sums }: Partial<Template> = {},
): Totals {
  // Row is only a type and isn't checked against the text in columns, so the two have to change
  // together.
  const all = <Row>(columns: string, group: string) =>
    db.all<Row>(
      `select ${columns} from form_records r where ${conditions} group by ${group} order by ${group}`,
      ...conditions.values,
    )

  switch (params.text('group_sum_type')) {
    // Both values share this branch. The template's own sums go first; the query steps in when
    // there are none.
    case '2':
    case '3':
      return {
        sum_price:
          sums?.(db, conditions) ??
          all(
            `check_status, ${sumOf('price1')} as sum_price_1, ${sumOf('price2')} as sum_price_2`,
            'check_status',
          ),
      }
    case 'check_status':
      return { sum_price: all(`check_status, ${sumOf('price1')} as sum_sbj`, 'check_status') }
    case '1': {
      // Once a sheet is approved the approved amount counts.
      const price = params.text('check_status2') === '3' ? 'price2' : 'price1'
      const groups = all<{ check_status2: number; count: number; sum_sbj: number }>(
        `check_status2, count(*) as count, ${sumOf(price)} as sum_sbj`,
        'check_status2',
      )
      // One query feeds both lists: 3 sheets worth 500 give count 3 in the first and sum_sbj 500
      // in the second.
      return {
        group_count: groups.map(({ check_status2, count }) => ({ check_status2, count })),
        sum_price: groups.map(({ check_status2, sum_sbj }) => ({ check_status2, sum_sbj })),
      }
    }
  }
  if (params.text('sum_value') !== 'cost_num') return {}
  const total = db.get<{ sum: number | null }>(
    `select ${sumOf('cost_num')} as sum from form_records r where ${conditions}`,
    ...conditions.values,
  )
  // A null sum becomes 0.
  return { sum_num: total?.sum ?? 0 }
}
