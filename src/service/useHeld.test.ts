/*
 * Changes an answer step by step and checks when `useHeld` follows it and when it doesn't; nothing
 * is awaited, since its watchers run synchronously.
 */
import { expect, test } from 'vitest'
import { shallowRef } from 'vue'
import { useHeld } from './useHeld'

test('a value follows the answers until the user changes it, and again once he lets go', () => {
  const answer = shallowRef({ state: 2 })
  const chosen = useHeld(() => answer.value.state)
  answer.value = { state: 3 }
  expect(chosen.value).toBe(3)

  // Also when he chooses what was there anyway.
  chosen.value = 3
  // The setter alone has marked 3 as his: an equal value triggers no watcher.
  answer.value = { state: 4 }
  expect(chosen.value).toBe(3)

  chosen.letGo()
  expect(chosen.value).toBe(4)
  answer.value = { state: 5 }
  expect(chosen.value).toBe(5)
})

test('a list changed in place is his own, too, and never the answer itself', () => {
  const answer = shallowRef([{ id: 1, isTicked: false }])
  const rows = useHeld(() => answer.value)
  // A change inside reaches no setter; the deep watcher on `state` notices it and stops the
  // following.
  rows.value[0]!.isTicked = true
  expect(answer.value[0]!.isTicked).toBe(false)
  answer.value = [{ id: 2, isTicked: false }]
  expect(rows.value).toEqual([{ id: 1, isTicked: true }])
  rows.letGo()
  expect(rows.value).toEqual([{ id: 2, isTicked: false }])
})
