import type { Call, OpenCall } from './family'
import { refuse } from './reply'
import { isDeviceOf } from './session'

const WINDOW = 60 * 60 * 1000

/** How often something may be tried within an hour for one number: from one place, and from everywhere. */
const FROM_ONE_PLACE = 10
const FROM_EVERYWHERE = 30

/**
 * How often one address may try it for all numbers together, and how often all may. A whole company can share an address,
 * on the day when all of them register; what all have together stops guesses from many addresses, never a day's work.
 */
const kinds = {
  password: { address: 2000, all: Infinity },
  // With only four digits, some hundred guesses at many accounts could open one. Only wrong ones count.
  code: { address: 60, all: 500 },
  'new code': { address: 2000, all: 20_000 },
}

/** How often a user who has signed in may do what tells him something about others, or writes to them. */
const ofUsers = {
  'look up a number': 300,
  'send a mail': 10,
}

/** Stops the guessing of passwords and codes, and the sending of codes without end. */
export class Attempts {
  private readonly counts = new Map<string, { count: number; until: number }>()
  private swept = 0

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

  /** Forgets the wrong passwords of a number, wherever they were tried: a new one has been set by whoever has the phone. */
  forgetPasswords(mobile: string): void {
    const all = `password ${mobile}`
    for (const name of this.counts.keys()) {
      if (name === all || name.startsWith(`${all} `)) this.counts.delete(name)
    }
  }

  /** Counts what a user does, wherever he does it, or refuses it. */
  countOf({ user }: Call, kind: keyof typeof ofUsers): void {
    this.add([[`${kind} by ${user.id}`, ofUsers[kind]]])
  }

  private add(limits: [name: string, most: number][]): () => void {
    const now = Date.now()
    this.sweep(now)
    const entryOf = (name: string) => {
      const entry = this.counts.get(name)
      return entry && entry.until > now ? entry : { count: 0, until: now + WINDOW }
    }
    const entries = limits.map(([name, most]) => ({ name, most, entry: entryOf(name) }))
    if (entries.some(({ entry, most }) => entry.count >= most)) refuse('尝试次数过多，请一小时后再试')
    for (const { name, entry } of entries) {
      entry.count++
      this.counts.set(name, entry)
    }
    return () => entries.forEach(({ entry }) => entry.count--)
  }

  /** Forgets what is over, now and then: there can be many of them. */
  private sweep(now: number): void {
    if (now < this.swept + WINDOW / 60) return
    this.swept = now
    for (const [name, { until }] of this.counts) if (until <= now) this.counts.delete(name)
  }
}
