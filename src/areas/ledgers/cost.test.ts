/*
 * Checks the price of a usage line and the texts that explain it. For a line being written,
 * `countPriceFun` and `costText` get the same use and rates and must agree; `countMethodStr`
 * explains a stored line from its own amounts.
 */
import { expect, test } from 'vitest'
import { countPriceFun } from '@/service/lineCost'
import type { UseLogItem } from '@/service/types/ledger'
import { costText, countMethodStr, usageTime } from './cost'

const rates = { work_day: '300', work_add: '50' }

// The fee counts only while its flag is 1: 2 × 300 + 3 × 50 + 100 = 850, otherwise 750. A fee
// alone gets no total behind it.
test.each([
  ['days, hours and a fee', ['2', '3', 1, '100'], 850, '2工日x300元/工日+3小时x50元/小时+100元=850元'],
  ['a fee that was taken back', ['2', '3', 0, '100'], 750, '2工日x300元/工日+3小时x50元/小时=750元'],
  ['days alone', ['2', '', 0, ''], 600, '2工日x300元/工日=600元'],
  ['hours alone', ['0', '1.5', 0, ''], 75, '1.5小时x50元/小时=75元'],
  ['a fee alone', ['', '', 1, '100'], 100, '+100元'],
  ['nothing yet', ['', '', 0, ''], 0, ''],
  ['small amounts', ['0.001', '', 1, '0.3'], 0.6, '0.001工日x300元/工日+0.3元=0.6元'],
])('a line with %s', (_, [work_day_num, work_add_num, has_other_price, other_price], price, text) => {
  const use = { work_day_num, work_add_num, has_other_price, other_price } as UseLogItem
  // The `num` of 5 must not multiply the price.
  expect(countPriceFun({ ...use, num: 5 } as UseLogItem, rates)).toBe(price)
  expect(costText(use, rates, '工日')).toBe(text)
})

test('a type without a price costs nothing', () => {
  const use = { work_day_num: 2, work_add_num: 3, has_other_price: '1', other_price: '0.5' }
  expect(countPriceFun(use, { work_day: '', work_add: '' })).toBe(0.5)
})

// Both '0' and '' become 0 as numbers, so that part and its plus sign drop out.
test.each([
  ['2', '3', '2台班+3小时'],
  ['0', '3', '3小时'],
  ['1.5', '', '1.5台班'],
  ['', '0', ''],
])('%s and %s read %s', (work_day_num, work_add_num, text) => {
  expect(usageTime({ work_day_num, work_add_num }, '台班')).toBe(text)
})

// Here empty parts stay as 0, and the total is the stored `price_count`, not a new sum.
test.each([
  [
    { work_day_num: 2, work_add_num: 3, other_price: 20, price_count: 770 },
    '2工日x300元/工日+3x50元/小时+20元=770元',
  ],
  [
    { work_day_num: 2, work_add_num: '', other_price: '', price_count: 600 },
    '2工日x300元/工日+0x50元/小时+0元=600元',
  ],
])('the stored line %j is explained', (line, text) => {
  expect(countMethodStr({ ...line, ...rates } as UseLogItem, '工日')).toBe(text)
})
