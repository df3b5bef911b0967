/*
 * Checks the picker's columns by their first and last entries against a fixed earliest moment, and
 * that a day beyond its month is pulled back.
 */
import { expect, test } from 'vitest'
import { momentColumns, withinMonth } from './momentColumns'

const ends = (chosen: number[], earliest = [2026, 5, 20, 10, 30]) =>
  momentColumns(chosen, earliest).map((column) => [column[0]!.text, column.at(-1)!.text])

test.each([
  ['in the earliest hour', [2026, 5, 20, 10, 40], ['05月', '20日', '10时', '30分']],
  ['later on the earliest day', [2026, 5, 20, 11, 0], ['05月', '20日', '10时', '00分']],
  ['on a later day', [2026, 5, 21, 0, 0], ['05月', '20日', '00时', '00分']],
  ['in a later year', [2027, 1, 1, 0, 0], ['01月', '01日', '00时', '00分']],
])('nothing before the earliest moment is offered %s', (_, chosen, firsts) => {
  expect(ends(chosen).map(([first]) => first)).toEqual(['2026年', ...firsts])
})

test('a month has only its own days', () => {
  // Column 2 holds the days and entry 1 of each pair is its last; 2028 is a leap year, hence 29.
  expect([ends([2027, 2, 1, 0, 0])[2]![1], ends([2028, 2, 1, 0, 0])[2]![1]]).toEqual(['28日', '29日'])
  expect(withinMonth([2028, 4, 31, 9, 5])).toEqual([2028, 4, 30, 9, 5])
})
