/*
 * Checks which typed quantities quantityFault takes and what it says of the others; the limit
 * itself is still allowed.
 */
import { expect, test } from 'vitest'
import { quantityFault } from './quantity'

const fault = (text: string, limit: number | string, mayBeZero = false) =>
  quantityFault(text, { limit, missing: '请输入', tooMuch: '太多', mayBeZero })

// '1e3' is refused for how it is written, although 1000 is below its limit.
test.each([
  ['9', 10, undefined],
  ['11', 10, '太多'],
  ['0.3', '0.3', undefined],
  ['0.30001', 0.3, '太多'],
  ['.5', 1, undefined],
  ['', 10, '请输入'],
  ['-1', 10, '请输入'],
  ['2吨', 10, '请输入'],
  ['1e3', 10000, '请输入'],
  ['0', 10, '请输入'],
])('%s of %s: %s', (text, limit, expected) => expect(fault(text, limit)).toBe(expected))

test('nothing can be enough', () => expect(fault('0', 0, true)).toBeUndefined())
