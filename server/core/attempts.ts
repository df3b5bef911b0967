import type { OpenCall } from './family'
import { refuse } from './reply'
import { isDeviceOf } from './session'

const WINDOW = 60 * 60 * 1000

/** How often something may be tried within an hour for one number: from one place, and from everywhere. */
const FROM_ONE_PLACE = 10
const FROM_EVERYWHERE = 30

/** How often one address may try it for all numbers together, and how often all may. */
const kinds = {
  password: { address: 100, all: Infinity },
  // With only four digits, a few hundred guesses at many accounts would open one.
  code: { address: 50, all: 300 },
  'new code': { address: 100, all: 1000 },
}

/** Stops the guessing of passwords and codes, and the sending of codes without end. */
export class Attempts {
  private readonly counts = new Map<string, { count: number; until: number }>()

  /**
   * Counts a try at what belongs to this number or address, or refuses it. Call it before anything is checked, so that
   * tries sent at once are no way around; it returns what takes the try back when it was right.
   */
  count(call: OpenCall, kind: keyof typeof kinds, owner: string): () => void {
    const { address, device } = call.caller
    // Nobody can lock the owner out, who has signed in with this device before.
    if (isDeviceOf(call.db, owner, device)) {
      return this.add([[`${kind} ${owner} ${device}`, FROM_ONE_PLACE]])
    }
    return this.add([
      [`${kind} ${owner} ${address}`, FROM_ONE_PLACE],
      [`${kind} ${owner}`, FROM_EVERYWHERE],
      [`${kind} from ${address}`, kinds[kind].address],
      [kind, kinds[kind].all],
    ])
  }

  private add(limits: [name: string, most: number][]): () => void {
    const now = Date.now()
    for (const [name, { until }] of this.counts) if (until <= now) this.counts.delete(name)
    if (limits.some(([name, most]) => (this.counts.get(name)?.count ?? 0) >= most)) {
      refuse('尝试次数过多，请稍后再试')
    }
    const counted = limits.map(([name]) => {
      const entry = this.counts.get(name) ?? { count: 0, until: now + WINDOW }
      entry.count++
      this.counts.set(name, entry)
      return entry
    })
    return () => counted.forEach((entry) => entry.count--)
  }
}
