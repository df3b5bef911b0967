import { plus, times } from './decimals'
import type { UseLogItem, WorkTypeRate } from './types/ledger'

export type PricedUse = Pick<UseLogItem, 'work_day_num' | 'work_add_num' | 'has_other_price' | 'other_price'>
export type Rates = Pick<WorkTypeRate, 'work_day' | 'work_add'>

/** What a line of a ledger costs. Its days and hours are those of all workers or machines together. */
export function countPriceFun(use: PricedUse, rates: Rates): number {
  return plus(
    times(use.work_day_num, rates.work_day),
    times(use.work_add_num, rates.work_add),
    Number(use.has_other_price) === 1 ? use.other_price : 0,
  )
}
