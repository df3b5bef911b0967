import { expect, test } from 'vitest'
import { isWithin, paidSum, wholeNumber } from './paidSum'

test.each([
  ['1200.80', 1200],
  ['1,200', 1],
  [' -3.5元', -3],
  ['约5000', undefined],
  ['', undefined],
])('"%s" counts as %s', (text, number) => expect(wholeNumber(text)).toBe(number))

test('payments without an amount add nothing', () => expect(paidSum(['1200.80', '', '99.5'])).toBe(1299))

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
