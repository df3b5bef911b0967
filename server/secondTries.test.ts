import { afterAll, expect, test, vi } from 'vitest'
import { Params } from './core/params'
import { signedIn, startAnyCalls } from './testing/anyCall'
import { RealValues } from './testing/realValues'
import { foreignWrites } from './testing/rows'
import { validCalls } from './testing/validCalls'

// A second try with the same `request_id` corrects what the first one has stored. That must be no way back for somebody who
// has lost his rights in between. A new operation is in it by itself.

// Passwords are hashed slowly to stop attackers, not tests.
vi.mock('node:crypto', async (load) => ({
  ...(await load<typeof import('node:crypto')>()),
  scrypt: (password: string, _salt: Buffer, length: number, done: (error: null, key: Buffer) => void) =>
    done(null, Buffer.alloc(length, password)),
}))

const { service, place, records, signIn, found, callOf, answerTo } = await startAnyCalls()
afterAll(() => service.close())
const { db } = service
const boss = signIn('13800000001')

/** Notes what an operation asks for, to send the same as a page does. */
class Asked extends RealValues {
  private readonly given = new Map<string, string>()
  private readonly numbers = new Set<string>()
  private readonly absent = new Set<string>()

  override has(name: string) {
    if (!super.has(name)) this.absent.add(name)
    return super.has(name)
  }
  override sent(name: string) {
    const value = super.sent(name)
    this.given.set(name, value)
    return value
  }
  override number(name: string) {
    this.numbers.add(name)
    return super.number(name as never)
  }
  override id(name: string) {
    this.numbers.add(name)
    return super.id(name as never)
  }
  override ids(name: string) {
    this.numbers.add(name)
    return super.ids(name as never)
  }

  /** Texts are words, which can be corrected. */
  asSent() {
    const sent = [...this.given].filter(([name]) => !this.absent.has(name))
    const isText = (name: string, value: string) => /^\d+$/.test(value) && !this.numbers.has(name)
    return Object.fromEntries(sent.map(([name, value]) => [name, isText(name, value) ? '甲' : value]))
  }
}

/** What the service accepts from the boss. */
async function acceptedCalls(name: string): Promise<object[]> {
  const accepted: object[] = validCalls(db, place).flatMap(([operation, sent]) =>
    operation === name ? sent : [],
  )
  for (const record of records) {
    const asked = new Asked(place, record)
    if (await answerTo(callOf(boss, asked), name)) accepted.push(asked.asSent())
    if (!asked.usesRecord) break
  }
  return accepted
}

const inOtherWords = (sent: object) =>
  Object.fromEntries(
    Object.entries(sent).map(([name, value]) => [
      name,
      /^\p{Script=Han}+$/u.test(value) ? `新${value}` : value,
    ]),
  )

/** All that he was in the company; he founds another one. */
function loseRights() {
  for (const table of ['company_members', 'project_members', 'application_members', 'drive_members']) {
    db.run(`delete from ${table} where user_id = ?`, boss.user.id)
  }
  return found(boss.user.id, 900_000_001)
}

test('whoever has lost his rights changes nothing by trying again in other words', async () => {
  const foreign = [...Object.values(place), ...records].filter((id) => id > 1000)
  const writes: Record<string, string[]> = {}
  let tries = 0
  for (const name of Object.keys(signedIn)) {
    for (const values of await acceptedCalls(name)) {
      const sent = { ...values, request_id: 'again' }
      await answerTo(callOf(boss, new Params(sent)), name, async () => {
        const own = loseRights()
        for (const at of [{}, own]) {
          tries++
          await answerTo(callOf(boss, new Params({ ...inOtherWords(sent), ...at })), name, () => {
            const found = foreignWrites(db, boss.user.id, foreign, own)
            if (found.length) writes[name] = found
          })
        }
      })
    }
  }
  expect(tries).toBeGreaterThan(500)
  expect(writes).toEqual({})
})
