/*
 * Checks the reading of typed amounts and the limit on payments.
 */
import { expect, test } from 'vitest'
import { isWithin, paidSum } from './paidSum'

// 约5000 does not begin with a number and counts as 0.
test.each([
  [['20900', '1200.80', '99.5'], 22200.3],
  [['1,200.80元', '', '-300'], 900.8],
  [['约5000', '.5'], 0.5],
])('payments of %j make %d', (amounts, sum) => expect(paidSum(amounts)).toBe(sum))

// Before settlement, paying the full price is already outside; a settled contract may reach both
// limits.
test.each([
  [0, 0, '', 0, false],
  [999, 0, '1000', 0, true],
  [1000, 1, '1000', 0, false],
  [1000, 2, '1000', 1000, true],
  [1000, 2, '1000', 900, false],
  [1000, 2, '900', 1000, false],
])('%i paid in state %i of %s, settled at %i', (paid, state, price, settlement, expected) => {
  expect(isWithin(paid, state, price, settlement)).toBe(expected)
})
