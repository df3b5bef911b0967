import { vi } from 'vitest'

/** Stands in for the browser's socket: every connection that was asked for, to be opened and lost by hand. */
export function fakeWebSocket() {
  const connections: FakeWebSocket[] = []

  class FakeWebSocket {
    onopen?: (event: unknown) => void
    onmessage?: (frame: { data: string }) => void
    onerror?: (event: unknown) => void
    onclose?: (event: unknown) => void
    send = vi.fn<(text: string) => void>()
    close = vi.fn()

    constructor(readonly url: string) {
      connections.push(this)
    }

    /** A lost connection reports an error and then its end. */
    lose() {
      this.onerror?.({})
      this.onclose?.({})
    }
  }

  vi.stubGlobal('WebSocket', FakeWebSocket)
  return connections
}
