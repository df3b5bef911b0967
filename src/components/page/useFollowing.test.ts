/*
 * Checks that a stored change reaches the field left alone, while a typed value outlasts it.
 */
import { expect, test } from 'vitest'
import { nextTick, ref } from 'vue'
import { useFollowing } from './useFollowing'

test('a dialog follows what others store, but for what was typed into it', async () => {
  const stored = ref({ day: '2026-05-04', price: '100' })
  const fields = useFollowing(() => ({ ...stored.value }))
  fields.price = '200'
  stored.value = { day: '2026-06-09', price: '150' }
  await nextTick()
  expect(fields).toEqual({ day: '2026-06-09', price: '200' })

  // The base is now the first reload, with price 150, so 200 still counts as typed.
  stored.value = { day: '2026-06-10', price: '200' }
  await nextTick()
  expect(fields).toEqual({ day: '2026-06-10', price: '200' })
})
