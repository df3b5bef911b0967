import { countPriceFun, type PricedUse, type Rates } from '@/service/lineCost'
import type { UseLogItem } from '@/service/types/ledger'

type Time = Pick<UseLogItem, 'work_day_num' | 'work_add_num'>

const isGiven = (amount: number | string) => Number(amount) !== 0

/** The time of a line or of a whole record, such as "2工日+3小时". */
export function usageTime({ work_day_num, work_add_num }: Time, dayUnit: string): string {
  const days = isGiven(work_day_num) && `${work_day_num}${dayUnit}`
  const hours = isGiven(work_add_num) && `${work_add_num}小时`
  return [days, hours].filter(Boolean).join('+')
}

/** How the cost of a line that is being written comes about, as far as it is filled in. */
export function costText(use: PricedUse, rates: Rates, dayUnit: string): string {
  const { work_day_num, work_add_num, other_price } = use
  const time = [
    isGiven(work_day_num) && `${work_day_num}${dayUnit}x${rates.work_day}元/${dayUnit}`,
    isGiven(work_add_num) && `${work_add_num}小时x${rates.work_add}元/小时`,
  ].filter(Boolean)
  const fee = Number(use.has_other_price) === 1 && isGiven(other_price) ? `+${other_price}元` : ''
  return time.join('+') + fee + (time.length ? `=${countPriceFun(use, rates)}元` : '')
}

/** How the stored cost of a line came about, with 0 for what it doesn't have. */
export function countMethodStr(line: UseLogItem, dayUnit: string): string {
  const { work_day_num, work_day, work_add_num, work_add, other_price, price_count } = line
  return (
    `${work_day_num || 0}${dayUnit}x${work_day || 0}元/${dayUnit}+${work_add_num || 0}x${work_add || 0}元/小时` +
    `+${other_price || 0}元=${price_count || 0}元`
  )
}
