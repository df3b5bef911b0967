// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { insist } from './insist'

vi.mock('./bucketRequest', () => ({}))

const failure = (status = 0) => Object.assign(new Error('no'), { status })
const online = (is: boolean) => vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(is)
let transfer: AbortController

/** How often it asks when the answers are these, and how it ends. */
async function run(...answers: (Error | string)[]) {
  const send = vi.fn(async () => {
    const answer = answers.shift() ?? failure()
    if (answer instanceof Error) throw answer
    return answer
  })
  const outcome = insist(transfer.signal, send).catch((error: Error) => error)
  await vi.advanceTimersByTimeAsync(60_000)
  return { calls: send.mock.calls.length, outcome }
}

beforeEach(() => {
  vi.useFakeTimers()
  online(true)
  transfer = new AbortController()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test.each([
  ['a lost connection is tried again', [failure(), failure(503), 'stored'], 3, 'stored'],
  ['it gives up in the end', [], 5, expect.any(Error)],
  ['a refusal is final', [failure(400), 'stored'], 1, expect.any(Error)],
  ['new credentials get one chance', [failure(403), failure(403), 'stored'], 2, expect.any(Error)],
])('%s', async (_, answers, calls, end) => {
  const result = await run(...answers)
  expect([result.calls, await result.outcome]).toEqual([calls, end])
})

test('an outage of the network is waited out, and can be cancelled', async () => {
  online(false)
  const waiting = await run(failure(), 'stored')
  expect(waiting.calls).toBe(1)
  window.dispatchEvent(new Event('online'))
  expect(await waiting.outcome).toBe('stored')

  const cancelled = await run(failure(), 'stored')
  transfer.abort()
  expect(await cancelled.outcome).toBeInstanceOf(DOMException)
})
