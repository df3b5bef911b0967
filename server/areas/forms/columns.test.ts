/*
 * Checks which typed amounts are stored, and in what form, and which are refused.
 */
import { expect, test } from 'vitest'
import { amount } from './columns'

test.each([
  ['12,000.50', '12000.50'],
  ['1，234, 567', '1234567'],
  ['-8000', '-8000'],
  ['', ''],
])('the amount "%s" is stored as "%s"', (typed, stored) => {
  expect(amount(typed)).toBe(stored)
})

// A comma goes only before three digits; these keep theirs and fail.
test.each(['1200,50', '1,200,5', '1200,', '十二'])('"%s" is no amount', (typed) => {
  expect(() => amount(typed)).toThrow('请输入正确的数字')
})
