import { expect, test } from 'vitest'
import { showBriefly } from './time'

// Six minutes past midnight in China, when it is still the day before in London.
const now = Date.parse('2027-01-01T00:06+08:00') / 1000

test.each([
  ['2027-01-01T00:01', '00:01'],
  ['2026-12-31T23:59', '昨天'],
  ['2026-12-30T23:59', '12-30'],
  ['2026-05-01T08:00', '2026-05-01'],
])('%s is shown as %s', (moment, shown) => {
  expect(showBriefly(Date.parse(`${moment}+08:00`) / 1000, now)).toBe(shown)
})
