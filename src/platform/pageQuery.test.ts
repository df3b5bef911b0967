/*
 * Sends a query through an address and back, and compares what arrives.
 */
import { expect, test } from 'vitest'
import { formatAddress, parseAddress, readObject, toQuery } from './pageQuery'

test('whatever an opener gives arrives as it was, also after a reload', () => {
  const state = { name: '折扣 100%25 & "a+b"#?', nodes: [{ id: 1 }] }
  const query = toQuery({ title: '栎川 %26', id: 0, state, none: undefined })
  const arrived = parseAddress(formatAddress({ route: 'pages/a', query })).query
  expect(arrived).toEqual({ title: '栎川 %26', id: '0', state: JSON.stringify(state) })
  expect(readObject(arrived.state)).toEqual(state)
  // Broken JSON, a bare number and a missing text all give undefined, and none of them throws.
  expect([readObject('{'), readObject('5'), readObject(undefined)]).toEqual([undefined, undefined, undefined])
})
