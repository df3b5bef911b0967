/*
 * Holds the due date fixed and moves `now` back from it, so the result never depends on the day of
 * the run.
 */
import { expect, test } from 'vitest'
import { inspectionState } from './inspection'

const hours = (count: number) => count * 3_600_000

// 30 days and 5 hours floor to 30 whole days, which still warns.
test.each([
  ['an hour ago', hours(-1), '年检过期'],
  ['in 30 days and 5 hours', hours(30 * 24 + 5), '年检即将过期'],
  ['in 31 days', hours(31 * 24), undefined],
])('an inspection due %s', (_, later, text) => {
  const due = '2026-06-15'
  expect(inspectionState(due, Date.parse(due) - later)?.text).toBe(text)
})

test('a device without a date', () => expect(inspectionState('')).toBeUndefined())
