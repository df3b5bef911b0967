/*
 * Checks date patterns and times in seconds against a moment built in local time, so the results
 * hold in every time zone.
 */
import { expect, test } from 'vitest'
import { formatDate, formatTime, formatYear, myDateFormat } from './dates'

const may = new Date(2024, 4, 9, 8, 5, 3)

// Padding never shortens, so "YY" still gives 2024; the second "dd" stays as it is.
test.each([
  ['YY-mm-dd', '2024-05-09'],
  ['Y-m-d', '2024-5-9'],
  ['dd/dd', '09/dd'],
  ['YYYY-mm-dd HH:MM:SS', '2024-05-09 08:05:03'],
])('the pattern %s gives %s', (pattern, text) => expect(myDateFormat(pattern, may)).toBe(text))

test('times of the service are seconds, and a missing one shows nothing', () => {
  const seconds = may.getTime() / 1000
  expect([formatDate(seconds), formatYear(String(seconds))]).toEqual(['2024年05月', '24年上牌'])
  expect([formatDate(undefined), formatYear(0)]).toEqual(['', ''])
})

// Minutes are not carried into hours: 6000 / 60 gives 100.
test.each([
  [65, '01:05'],
  [6000, '100:00'],
])('%d seconds read %s', (seconds, text) => expect(formatTime(seconds)).toBe(text))
