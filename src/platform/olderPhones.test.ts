/*
 * Builds the additions into one script and runs it in a separate JavaScript context whose own
 * newer functions have been deleted. The same calls run before and after, so the engine's own
 * answers are the measure.
 */
import { createContext, runInContext } from 'node:vm'
import { build, type Rollup } from 'vite'
import { expect, test, vi } from 'vitest'

/**
 * The list is frozen, so a function that sorts or splices it in place throws. The empty
 * `Object.keys(Array.prototype)` proves that additions stay hidden from enumeration.
 */
const calls = `
  const list = Object.freeze([3, 1, 2, 1])
  const bytes = new Uint8Array(list)
  const isOne = (value) => value === 1
  JSON.stringify([
    [list.at(-1), list.at(1.7), list.at(9), bytes.at(-2), '工地'.at(-1)],
    [list.findLast(isOne), list.findLastIndex(isOne), list.findLastIndex((value) => value > 9)],
    [list.toReversed(), list.toSorted(), list.toSorted((one, other) => other - one), bytes.toSorted()],
    [list.toSpliced(1, 2, 7, 8, 9), list.toSpliced(-1, 1), list.with(-1, 5)],
    [Object.hasOwn({ a: 1 }, 'a'), Object.hasOwn({ a: 1 }, 'toString'), Object.keys(Array.prototype)],
  ])`

const taken = `
  for (const owner of [Array.prototype, Object.getPrototypeOf(Uint8Array.prototype), String.prototype, Object]) {
    for (const name of ['at', 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with', 'hasOwn']) {
      delete owner[name]
    }
  }`

test('an old phone gets what a new one has', async () => {
  const [bundle] = (await build({
    configFile: false,
    logLevel: 'silent',
    build: { write: false, lib: { entry: 'src/platform/olderPhones.ts', formats: ['iife'], name: 'added' } },
  })) as Rollup.RollupOutput[]
  const signals = { prototype: {} } as typeof AbortSignal
  const phone = createContext({ AbortSignal: signals, AbortController, DOMException, setTimeout })
  // The braces give each run a block of its own: `calls` declares constants, and runs more than
  // once in the same context.
  const run = (code: string) => runInContext(`{${code}}`, phone)

  const expected = run(calls)
  run(taken)
  // Without this, a deletion that failed would let the engine's functions be compared with
  // themselves.
  expect(() => run(calls)).toThrow('is not a function')
  run(bundle!.output[0].code)
  expect(run(calls)).toEqual(expected)
  expect(run('structuredClone({ day: new Date(5) }).day.getTime()')).toBe(5)

  const signal = signals.timeout(1)
  const { throwIfAborted } = signals.prototype
  // The timer can't have fired yet, so this call must not throw.
  throwIfAborted.call(signal)
  await vi.waitFor(() => expect(() => throwIfAborted.call(signal)).toThrow('Too late'))
})
