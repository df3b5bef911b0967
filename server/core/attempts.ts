import { refuse } from './reply'

const MOST_FAILURES = 10
const WINDOW = 60 * 60 * 1000

/** Stops the guessing of passwords and of codes with only four digits. */
export class Attempts {
  private readonly failures = new Map<string, { count: number; until: number }>()

  /** Refuses once there were too many wrong guesses at this secret within the last hour. */
  check(secret: string): void {
    const failed = this.failures.get(secret)
    if (failed && failed.until > Date.now() && failed.count >= MOST_FAILURES)
      refuse('尝试次数过多，请稍后再试')
  }

  failed(secret: string): void {
    const now = Date.now()
    for (const [other, { until }] of this.failures) if (until <= now) this.failures.delete(other)
    this.failures.set(secret, { count: (this.failures.get(secret)?.count ?? 0) + 1, until: now + WINDOW })
  }

  succeeded(secret: string): void {
    this.failures.delete(secret)
  }
}
