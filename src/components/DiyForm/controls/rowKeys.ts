import { toRaw } from 'vue'

const keys = new WeakMap<object, number>()
let last = 0

/** Names a row for as long as it lives, so that removing one leaves what is open in the others alone. */
export function keyOf(row: object): number {
  const raw = toRaw(row)
  if (!keys.has(raw)) keys.set(raw, ++last)
  return keys.get(raw)!
}
