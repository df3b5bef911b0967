/*
 * Checks that China's time within a text becomes the phone's, and that texts without it, or an
 * invalid moment, stay unchanged.
 */
import { afterAll, expect, test } from 'vitest'
import { dueTime } from './dueTime'

const { TZ } = process.env
afterAll(() => void (process.env.TZ = TZ))

/**
 * This is 20:30 in Nairobi and 01:30 the next day in China.
 */
const evening = Date.parse('2027-01-05T20:30:00+03:00') / 1000

test.each([
  ['Africa/Nairobi', '2027-01-06 01:30', '2027-01-05 20:30'],
  ['Asia/Shanghai', '2027-01-06 01:30', '2027-01-06 01:30'],
  ['Africa/Nairobi', '明天早上', '明天早上'],
  ['Africa/Nairobi', '', ''],
])('in %s, "%s" reads "%s"', (zone, told, shown) => {
  process.env.TZ = zone
  expect([dueTime(told, evening), dueTime(told, NaN)]).toEqual([shown, told])
})
