/*
 * Checks that a period is shown only when splitting it at " - " leaves exactly two ends, with
 * times removed.
 */
import { expect, test } from 'vitest'
import { formatreceive } from './formatreceive'

test.each([
  ['2026-01-01 00:00:00 - 2026-12-31 23:59:59', '2026-01-01至2026-12-31有效'],
  ['2026-01-01 - 2026-12-31', '2026-01-01至2026-12-31有效'],
  ['2026-01-01', ''],
  ['2026-01-01 - 2026-06-30 - 2026-12-31', ''],
  ['', ''],
  [undefined, ''],
])('%j reads %j', (period, text) => expect(formatreceive(period)).toBe(text))
