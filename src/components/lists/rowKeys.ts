import { toRaw } from 'vue'

/** Names each row of a list for as long as it lives, so that removing one leaves what is open in the others alone. */
export function useRowKeys() {
  const keys = new WeakMap<object, number>()
  let lastKey = 0
  return (row: object): number => {
    const raw = toRaw(row)
    if (!keys.has(raw)) keys.set(raw, ++lastKey)
    return keys.get(raw)!
  }
}
