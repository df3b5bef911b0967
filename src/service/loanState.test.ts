/*
 * Checks how a row's remainder and state follow from its two columns, and how the rows' states
 * merge.
 */
import { expect, test } from 'vitest'
import { itemState, restOf, stateFrom } from './loanState'

/**
 * Left out, `gh_num` is undefined, which counts as 0 returned.
 */
const row = (借出数量: unknown, gh_num?: unknown) => ({ 借出数量, gh_num })

test.each([
  [row('0'), 0, 1],
  [row('5'), 5, 0],
  [row('5', 0), 5, 0],
  [row('0.3', 0.1), 0.2, 2],
  [row(5, '5'), 0, 1],
])('%o has %d to come back', (item, rest, state) =>
  expect([restOf(item), itemState(item)]).toEqual([rest, state]),
)

test.each([
  [[], 0],
  [[row(5), row(3)], 0],
  [[row(5, 5), row(3)], 2],
  [[row(5, 1), row(3, 1)], 2],
  [[row(5, 5), row(3, 3)], 1],
])('%o make state %d', (rows, state) => expect(stateFrom(rows)).toBe(state))
