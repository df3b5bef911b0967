/*
 * Checks that decimal sums, products and roundings come out exactly, blanks and non-numbers
 * included.
 */
import { expect, test } from 'vitest'
import { plus, rounded, times } from './decimals'

// toBe allows no tolerance, so 0.30000000000000004 would not pass for 0.3.
test.each([
  [plus(0.1, 0.2), 0.3],
  [plus('1000000.1', -1000000), 0.1],
  [plus(1e21, 1e-7, -1e21), 1e-7],
  [plus('', ' 2 ', '.5', '3.', 'abc'), 5.5],
  [plus(), 0],
  [times(1.1, '3'), 3.3],
  [times('-0.07', 100), -7],
  [times('', 5), 0],
  [rounded(1.005), 1.01],
  [rounded('-1.005'), -1.01],
  [rounded(1.00499), 1],
  [rounded('12.3456', 3), 12.346],
  [rounded(7), 7],
])('%d is %d', (value, expected) => expect(value).toBe(expected))
