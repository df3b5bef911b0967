/*
 * Drives a `SocketClient` through a replaced WebSocket and fake timers, and checks how it
 * reconnects, gives up, sends and calls its listeners. Each test starts with a fresh client that
 * has asked for `connections[0]` but hasn't seen it open, so a test that needs the open state
 * calls `onopen` itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { fakeWebSocket } from './fakeWebSocket'
import { SocketClient } from './socketClient'

let connections: ReturnType<typeof fakeWebSocket>
let client: SocketClient

beforeEach(async () => {
  vi.useFakeTimers()
  connections = fakeWebSocket()
  client = new SocketClient('ws://presence')
  await client.connect()
})

test('an error and the close after it use two attempts but open one new connection', () => {
  const attempts: number[] = []
  client.on('onReconnect', (attempt) => attempts.push(attempt))
  connections[0]!.onopen!({})
  connections[0]!.lose()
  // The default interval is 3000 ms. The error starts the timer, and the close finds it already
  // set, so it only raises the count.
  vi.advanceTimersByTime(2999)
  expect(connections).toHaveLength(1)
  vi.advanceTimersByTime(10_000)
  expect(connections).toHaveLength(2)
  expect(attempts).toEqual([1, 2])
})

test('an opening gives back all attempts; without one the client gives up', () => {
  const failed = vi.fn()
  client.on('onReconnectFailed', failed)
  const loseLast = () => {
    connections.at(-1)!.onclose!({})
    vi.advanceTimersByTime(3000)
  }
  for (let i = 0; i < 4; i++) loseLast()
  connections.at(-1)!.onopen!({})
  // The four losses before left five connections, and the opening set the count back to 0. Five
  // more losses make ten; the sixth finds 5 of 5 attempts used.
  for (let i = 0; i < 5; i++) loseLast()
  expect(failed).not.toHaveBeenCalled()
  loseLast()
  expect(failed).toHaveBeenCalledExactlyOnceWith(5)
  expect(connections).toHaveLength(10)
})

test('a destroyed client opens no connection any more, whatever the old one still reports', () => {
  connections[0]!.lose()
  client.destroy()
  // `destroy` has cleared the timer and `socketTask`, so this late report is dropped.
  connections[0]!.lose()
  vi.runAllTimers()
  expect(connections).toHaveLength(1)
  expect(client.getStatus()).toBe('closed')
})

test('it sends only while it is open, texts unchanged and the rest as JSON', () => {
  const { send } = connections[0]!
  expect(client.send('early')).toBe(false)
  connections[0]!.onopen!({})
  expect([client.send('text'), client.send({ send: 'out' })]).toEqual([true, true])
  expect(send.mock.calls).toEqual([['text'], ['{"send":"out"}']])
})

test('a listener that fails keeps nobody else from hearing', () => {
  const heard = vi.fn()
  client.on('onMessage', () => {
    throw new Error('broken')
  })
  client.on('onMessage', heard)
  connections[0]!.onmessage!({ data: 'frame' })
  expect(heard).toHaveBeenCalledOnce()
})
