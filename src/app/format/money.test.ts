/*
 * Checks the grouped money text without a sign and the amount that keeps it.
 */
import { expect, test } from 'vitest'
import { GS_MONEY, yuan } from './money'

// 1.005 is stored slightly below its written value, so it rounds down.
test.each([
  [1000000, '1,000,000.00'],
  [10000.5, '10,000.50'],
  ['-1234.5', '1,234.50'],
  ['1e3', '13.00'],
  [1.005, '1.00'],
  [0.1 + 0.2 - 0.3, '0.00'],
  [' 100 ', '100.00'],
  [0, '0.00'],
  ['', '0.00'],
  [null, '0.00'],
  [{}, '0.00'],
  ['12abc', '0.00'],
])('the money text of %j is %s', (value, text) => expect(GS_MONEY(value)).toBe(text))

// -0.001 rounds to 0.00, which gets no minus.
test.each([
  [-1234.5, '-¥1,234.50'],
  ['-0.5', '-¥0.50'],
  [-0.001, '¥0.00'],
  [7, '¥7.00'],
  [undefined, '¥0.00'],
])('the amount %j reads %s', (value, text) => expect(yuan(value)).toBe(text))
