import { BucketError } from './bucketRequest'

/** The waits before a request is sent again. */
const PAUSES = [1000, 2000, 4000, 8000]
const LONGEST_OUTAGE = 10 * 60_000

/**
 * Sends a request again while there is hope: after a lost connection or a fault of the storage, but not after
 * a refusal. An outage of the phone's network counts once, however long it takes.
 */
export async function insist<Result>(
  signal: AbortSignal,
  send: (isAgain: boolean) => Promise<Result>,
): Promise<Result> {
  for (let attempt = 0; ; attempt++) {
    try {
      return await send(attempt > 0)
    } catch (error) {
      const pause = PAUSES[attempt]
      if (signal.aborted || !pause || isRefusal(error as BucketError, attempt)) throw error
      await nextChance(pause, signal)
      signal.throwIfAborted()
    }
  }
}

/** Credentials may have ended early; the next attempt brings new ones. */
function isRefusal({ status = 0 }: BucketError, attempt: number): boolean {
  return status >= 400 && status < 500 && (status !== 403 || attempt > 0)
}

function nextChance(pause: number, signal: AbortSignal): Promise<void> {
  const isOffline = !navigator.onLine
  return new Promise((resolve) => {
    const settled = new AbortController()
    const go = () => {
      clearTimeout(timer)
      settled.abort()
      resolve()
    }
    const timer = setTimeout(go, isOffline ? LONGEST_OUTAGE : pause)
    signal.addEventListener('abort', go, { signal: settled.signal })
    if (isOffline) window.addEventListener('online', go, { signal: settled.signal })
  })
}
