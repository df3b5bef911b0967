import type { BucketError } from './bucketRequest'

const LONGEST_PAUSE = 16_000
/** A browser that took itself for offline when the app had just come over the line is wrong about it. */
const knowsLine = navigator.onLine

/** What keeps an upload going, and what ends it. */
export interface Persistence {
  signal: AbortSignal
  /** How long a lost connection is waited for, in milliseconds. */
  patience: number
}

/**
 * Sends a request again while there is hope: until the connection or the storage is back, and once after a
 * refusal, which new credentials may lift.
 */
export async function insist<Result>(
  { signal, patience }: Persistence,
  send: (isAgain: boolean) => Promise<Result>,
): Promise<Result> {
  let wasRefused = false
  let lostSince = 0
  for (let attempt = 0; ; attempt++) {
    signal.throwIfAborted()
    try {
      return await send(attempt > 0)
    } catch (error) {
      const { status = 0 } = error as BucketError
      const isRefused = status >= 400 && status < 500
      lostSince ||= Date.now()
      const isOver = () => (isRefused ? wasRefused : Date.now() - lostSince > patience)
      if (signal.aborted || isOver()) throw error
      wasRefused = isRefused
      const pause = Math.min(1000 * 2 ** attempt, LONGEST_PAUSE)
      // Offline each try would fail, and tell the user so again.
      do await nextChance(pause, signal)
      while (knowsLine && !navigator.onLine && !signal.aborted && !isOver())
    }
  }
}

/** After a pause, or as soon as the phone is back in the network or the user has cancelled. */
async function nextChance(pause: number, signal: AbortSignal): Promise<void> {
  const over = new AbortController()
  const event = (target: EventTarget, name: string) =>
    new Promise((resolve) => target.addEventListener(name, resolve, { signal: over.signal }))
  await Promise.race([
    new Promise((resolve) => setTimeout(resolve, pause)),
    event(window, 'online'),
    event(signal, 'abort'),
  ])
  over.abort()
}
