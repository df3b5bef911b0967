/*
 * Checks how sizes choose their unit and what an empty or zero size reads.
 */
import { expect, test } from 'vitest'
import { formatBytes, formatSize, spacedBytes } from './fileSize'

// The logarithm of 0.5 is negative and is raised to power 0; 1024 ** 5 is past TB, so 3 * 1024
// remains.
test.each([
  [1023, '1023.00B'],
  [1536, '1.50KB'],
  [1048576, '1.00MB'],
  [0.5, '0.50B'],
  [3 * 1024 ** 5, '3072.00TB'],
  ['0.00', '0KB'],
  ['', '0KB'],
])('%j bytes read %s', (bytes, text) => expect(formatBytes(bytes)).toBe(text))

test('approvals name no unit for bytes', () => {
  expect([512, 1536, 0].map(spacedBytes)).toEqual(['512.00 ', '1.50 KB', '0'])
})

test('the sizes of the drive are in KB', () => {
  expect([0.5, 1, '1536', '0'].map(formatSize)).toEqual(['512.00B', '1.00KB', '1.50MB', '0KB'])
})
