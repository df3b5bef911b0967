// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { insist } from './insist'

// insist takes only a type from this module, so an empty one is enough.
vi.mock('./bucketRequest', () => ({}))

const MINUTE = 60_000
const failure = (status?: number) => Object.assign(new Error('no'), { status })
let transfer: AbortController

/** Fails with these statuses, then succeeds. */
function start(patience: number, ...statuses: (number | undefined)[]) {
  // Each call uses up one status; the rest parameter is an array of its own, so the shared list
  // stays whole.
  const send = vi.fn(async () => {
    if (statuses.length) throw failure(statuses.shift())
    return 'stored'
  })
  // Turning the rejection into a value keeps it from going unhandled while the clock is moved on.
  return { send, end: insist({ signal: transfer.signal, patience }, send).catch((error: Error) => error) }
}

beforeEach(() => {
  vi.useFakeTimers()
  transfer = new AbortController()
})
afterEach(() => vi.useRealTimers())

/**
 * Twenty failures: places 3 to 5 are 503, the others have no status.
 */
const lost = Array<number | undefined>(20).fill(undefined).fill(503, 3, 6)

// With pauses of 1, 2, 4, 8 and then 16 seconds, tries fall at 0, 1, 3, 7, 15, 31, 47 and 63
// seconds; the eighth is past the minute and ends it.
test.each([
  ['a lost connection is waited for, and a storage that is down', 10 * MINUTE, lost, 21, 'stored'],
  ['but not for good', MINUTE, lost, 8, expect.any(Error)],
  ['new credentials get one chance', MINUTE, [undefined, undefined, 403], 4, 'stored'],
  ['a refusal that stands is final', MINUTE, [403, 403], 2, expect.any(Error)],
])('%s', async (_, patience, statuses, calls, outcome) => {
  const { send, end } = start(patience, ...statuses)
  await vi.advanceTimersByTimeAsync(20 * MINUTE)
  expect([send.mock.calls.length, await end]).toEqual([calls, outcome])
})

test('offline it doesn’t try in vain, but gives up in time all the same', async () => {
  const { send, end } = start(MINUTE, ...lost)
  // Set after insist was loaded, which by then has noted the browser as online.
  const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  await vi.advanceTimersByTimeAsync(MINUTE / 2)
  expect(send).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(MINUTE)
  expect(await end).toBeInstanceOf(Error)
  expect(send).toHaveBeenCalledTimes(2)
  isOnline.mockRestore()
})

test('it goes on as soon as the phone is back in the network, or ends when the user cancels', async () => {
  const first = start(MINUTE, undefined)
  await vi.advanceTimersByTimeAsync(10)
  window.dispatchEvent(new Event('online'))
  expect(await first.end).toBe('stored')

  const second = start(MINUTE, undefined)
  await vi.advanceTimersByTimeAsync(10)
  // The abort ends the pause, and the next round throws before it sends.
  transfer.abort()
  expect(await second.end).toBeInstanceOf(DOMException)
  expect(second.send).toHaveBeenCalledOnce()
})
