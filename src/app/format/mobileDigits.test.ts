/*
 * Checks that a leading 86 goes only when exactly eleven digits follow it.
 */
import { expect, test } from 'vitest'
import { mobileDigits } from './mobileDigits'

test.each([
  ['+86 138 0000 0001', '13800000001'],
  ['138-0000-0001', '13800000001'],
  ['8613800', '8613800'],
  ['138000000012', '138000000012'],
])('%s as a mobile number', (text, digits) => {
  expect(mobileDigits(text)).toBe(digits)
})
