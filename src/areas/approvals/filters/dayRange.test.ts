/*
 * Checks that ranges are reckoned by China's day wherever the phone is, and that days which a
 * month lacks are handled.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { _set_time, dateOfDay, rangeLabel } from './dayRange'

const { TZ } = process.env
afterEach(() => {
  process.env.TZ = TZ
  vi.useRealTimers()
})

describe.each(['Asia/Shanghai', 'America/Sao_Paulo', 'Pacific/Auckland'])(
  'by the days in China, from %s',
  (zone) => {
    // The start may be a day that doesn't exist: a month back from 05-31 gives 04-31, unchanged.
    it.each([
      ['2024-03-05', 7, 'day', '2024-02-27'],
      ['2024-03-05', 1, 'menth', '2024-02-05'],
      ['2024-01-10', 1, 'menth', '2023-12-10'],
      ['2024-05-31', 1, 'menth', '2024-04-31'],
      ['2024-03-05', 1, 'year', '2023-03-05'],
    ] as const)('on %s, %i %s back is %s', (today, count, unit, start) => {
      process.env.TZ = zone
      // At 00:05 in China it is still the day before in São Paulo; at 23:55 it is already the next
      // in Auckland.
      for (const time of ['00:05', '23:55']) {
        vi.useFakeTimers({ now: new Date(`${today}T${time}+08:00`) })
        expect(_set_time(count, unit)).toEqual([start, today])
      }
    })
  },
)

it('names a range without its years', () => {
  expect(rangeLabel(['2024-05-07', '2024-06-07'])).toBe('05.07-06.07')
  // February 2026 has 28 days, so the 30th is shown as 02.28.
  expect(rangeLabel(['2026-02-30', '2026-03-30'])).toBe('02.28-03.30')
})

it('takes the last day of a month that has no 31st', () => {
  expect(dateOfDay('2024-04-31')).toEqual(new Date(2024, 3, 30))
})
