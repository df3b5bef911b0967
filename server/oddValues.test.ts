import { afterAll, expect, test, vi } from 'vitest'
import { Params } from './core/params'
import { handlers, startAnyCalls } from './testing/anyCall'
import { LONGEST_WAIT } from './testing/longestWait'
import { RealValues } from './testing/realValues'

// Every operation gets odd values in place of each of its parameters. A new operation is in it by itself.

vi.mock('node:crypto', async (load) => ({
  ...(await load<typeof import('node:crypto')>()),
  scrypt: (password: string, _salt: Buffer, length: number, done: (error: null, key: Buffer) => void) =>
    done(null, Buffer.alloc(length, password)),
}))

// A spreadsheet holds the time, and a thread of its own writes it.
vi.mock('./areas/approvals/applications/spreadsheet', () => ({
  spreadsheetOf: async (rows: Iterable<unknown>) => Buffer.from(JSON.stringify([...rows])),
}))

const oddValues = [
  '',
  '甲\0乙',
  '-1',
  '1e309',
  '99999999999999999999',
  '__proto__',
  'constructor',
  'null',
  '[null]',
  '[[]]',
  '[{}]',
  '[{"id":1e309,"value":[null],"type":"constructor","title":{},"name":{"toString":1},"list":[null]}]',
  '{"__proto__":null,"constructor":null}',
  '\u0022\u0027%;--',
  '[' + '9,'.repeat(90_000) + '9]',
  '甲'.repeat(210_000),
  // As long as a name, a title, an address and a text may be.
  ...[250, 500, 4000, 20_000].map(differentSigns),
]

/** A search looks for each pair of neighbours. */
function differentSigns(count: number) {
  return Array.from({ length: count }, (_, place) => String.fromCodePoint(0x4e00 + place)).join('')
}

const { service, place, records, signIn, callOf, answerTo, waitDuring } = await startAnyCalls()
afterAll(() => service.close())

/** Notes what an operation asks for. */
class Asked extends RealValues {
  readonly given = new Map<string, string>()
  /** Also what it only asks for when it was sent. */
  readonly names = new Set<string>()

  override sent(name: string): string {
    const value = super.sent(name)
    this.given.set(name, value)
    this.names.add(name)
    return value
  }

  override has(name: string): boolean {
    this.names.add(name)
    return super.has(name)
  }
}

const boss = signIn('13800000001')

/** The calls that come far: of a new record, and of one that is there. */
async function callsOf(name: string): Promise<Asked[]> {
  const calls: Asked[] = []
  for (const record of records) {
    const asked = new Asked(place, record)
    const answer = await answerTo(callOf(boss, asked), name)
    if (answer || !calls.length) calls.push(asked)
    if (!asked.usesRecord || calls.length > 1) break
  }
  return calls
}

test.each(Object.keys(handlers))('%s refuses or understands odd values', async (name) => {
  const failures = new Set<string>()
  for (const { given, names } of await callsOf(name)) {
    for (const field of names) {
      for (const value of oddValues) {
        const params = new Params(Object.fromEntries(given), { [field]: value })
        const shown = `${field}=${value.slice(0, 20)}`
        const wait = await waitDuring(name, boss, params).catch(({ message }: Error) => {
          failures.add(`${shown} ${message.split('\n', 3).join(' ')}`)
          return 0
        })
        if (wait > LONGEST_WAIT) failures.add(`${shown} takes ${wait.toFixed()} ms`)
      }
    }
  }
  expect([...failures]).toEqual([])
})
