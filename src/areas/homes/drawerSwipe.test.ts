/*
 * Tries `judgeSwipe` on and just beyond its limits.
 */
import { expect, it } from 'vitest'
import { judgeSwipe } from './drawerSwipe'

const company = { ratio: 3, distance: 10 }
const project = { ratio: 2, distance: 0 }

// Both comparisons are strict: 30 sideways with 15 down only equals 2 × 15 and says nothing, while
// 31 opens.
it.each([
  [company, 11, 0, true],
  [company, 10, 0, false],
  [company, -40, 5, false],
  [company, 40, 20, undefined],
  [company, 30, -10, undefined],
  [project, 1, 0, true],
  [project, -1, 0, false],
  [project, 30, 15, undefined],
  [project, 31, -15, true],
  [project, 0, 0, undefined],
])('by %o a way of %i to the right and %i down gives %s', (rule, right, down, opens) => {
  expect(judgeSwipe(rule, right, down)).toBe(opens)
})
