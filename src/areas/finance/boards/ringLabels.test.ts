/*
 * Checks the wording and the placing of ring labels by calling ringLabels with slices that differ
 * in their values alone.
 */
import { expect, test } from 'vitest'
import { ring, ringLabels } from './ringLabels'

const slices = (...values: (string | number)[]) =>
  values.map((value) => ({ name: 'A', value, color: '#000' }))

test('a label names its slice and its share without idle zeros', () => {
  // The text carries the slice's own value and not its part of the total: 12.50 out of 49.55 still
  // reads 12.5%.
  expect(ringLabels(slices('12.50', '7.05', '30.00')).map(({ text }) => text)).toEqual([
    'A12.5%',
    'A7.05%',
    'A30%',
  ])
  expect(ringLabels([])).toEqual([])
  expect(ringLabels(slices('0.00', '0.00'))).toEqual([])
})

test('no label lies on another or outside, however small the slices', () => {
  // The ten slivers meet at the bottom of the ring, five on each side, with hardly a unit of
  // height between their labels until these are spread.
  const labels = ringLabels(slices(90, ...Array.from({ length: 10 }, () => 1), 90))
  for (const isRight of [true, false]) {
    const heights = labels
      .filter(({ x }) => x > ring.width / 2 === isRight)
      .map(({ y }) => y)
      .sort((one, other) => one - other)
    expect(heights.length).toBeGreaterThan(1)
    expect(heights[0]).toBeGreaterThan(0)
    expect(heights.at(-1)).toBeLessThan(ring.height)
    // Labels are set 17 apart; 16.9 leaves room for floating-point rounding.
    heights.slice(1).forEach((y, place) => expect(y - heights[place]!).toBeGreaterThanOrEqual(16.9))
  }
})
