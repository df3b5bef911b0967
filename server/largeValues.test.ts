/*
 * Sends each valid call first as it is and then with one value after another enlarged, and
 * measures how long others wait meanwhile. Calls named in `after` are tried on the record that the
 * large call has just made. All tests share one service, started while the module loads.
 */
import { afterAll, expect, test } from 'vitest'
import { Params } from './core/params'
import { startAnyCalls } from './testing/anyCall'
import { enlarged, lengths } from './testing/enlarged'
import { LONGEST_WAIT } from './testing/longestWait'
import { RealValues } from './testing/realValues'
import { validCalls } from './testing/validCalls'

// Whatever is right may be as large as the limits allow, and still keeps nobody else waiting.

const { service, place, signIn, callOf, answerTo, waitDuring } = await startAnyCalls()
afterAll(() => service.close())
const boss = signIn('13800000001')

/** Lists travel as JSON text. */
const sentAs = (params: object) =>
  new Params(
    Object.fromEntries(
      Object.entries(params).map(([name, value]) => [
        name,
        typeof value === 'object' ? JSON.stringify(value) : value,
      ]),
    ),
  )

/** The one that the next record gets. */
const nextId = () => service.db.get<{ next: number }>(`select next from ids where kind = 'record'`)!.next

test.each(validCalls(service.db, place))(
  '%s takes large values in soon',
  async (name, params, after = []) => {
    // Slow calls are collected instead of ending the test at once, so one run names them all.
    const failures = new Set<string>()
    const answered = new Set<string>()
    const check = async (what: string, name: string, params: Params) => {
      const wait = await waitDuring(name, boss, params)
      if (wait > LONGEST_WAIT) failures.add(`${what}: ${name} takes ${wait.toFixed()} ms`)
    }
    expect(await answerTo(callOf(boss, sentAs(params)), name)).toBeDefined()
    for (const { what, upTo } of enlarged(params)) {
      for (const length of lengths) {
        const large = upTo(length)
        await check(what, name, sentAs(large))
        // Read before the call, since this is the id that the record made by it will get.
        const id = nextId()
        const answer = await answerTo(callOf(boss, sentAs(large)), name, async () => {
          // An application has a second one.
          const stored = new RealValues(place, id, { examine_id: String(id + 1) })
          for (const other of after) {
            await check(what, other, stored)
            if (!answered.has(other) && (await answerTo(callOf(boss, stored), other))) answered.add(other)
          }
          if ('id' in params) await check(`${what} again`, name, sentAs({ ...large, id }))
        })
        // Once a length is answered, the remaining lengths are skipped for this value.
        if (answer) break
      }
    }
    expect([...failures]).toEqual([])
    // Each follow-up call must have been answered at least once; otherwise only refusals might
    // have been timed.
    expect(answered).toEqual(new Set(after))
  },
)
