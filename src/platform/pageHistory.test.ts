/*
 * Checks that a slow step back isn't asked for again while the browser still owes its answer.
 */
import { expect, test, vi } from 'vitest'
import { travelHistory, writeHistory } from './pageHistory'

test('a busy browser is asked to go back once: a second time would lead out of the app', () => {
  vi.useFakeTimers()
  const go = vi.fn()
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('history', {
    go,
    length: 2,
    pushState(state: object) {
      Object.assign(this, { state })
    },
  })
  const pages = ['list', 'form'].map((route) => ({ route, query: {} }))
  writeHistory('pushState', { pages, layers: 0 }, 'form')
  travelHistory(0)
  // Longer than the patience for frames, 1000, but short of the 10,000 that holds without them.
  vi.advanceTimersByTime(5000)
  expect(go.mock.calls).toEqual([[-1]])
})
