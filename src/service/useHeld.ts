import { computed, reactive, toRaw, watch, type WritableComputedRef } from 'vue'

/** A value of the user's own, until it is let go. */
export interface Held<Value> extends WritableComputedRef<Value> {
  /** Keeps it as it is now, also unchanged: while the user looks at it on an open sheet. */
  hold: () => void
  /** Follows the answers again: when the page has read what was saved, or a sheet closes without saving. */
  letGo: () => void
}

/**
 * A value that the user may change and that starts from an answer: it follows each newer answer until he changes it, and
 * from then on it is his, however often the page loads again. Lists and objects are copies, which he may change in place.
 *
 *     const member = useAnswer(() => $api.getMemberInfo({ member_id }))
 *     const places = useHeld(() => member.answer.value?.department_list ?? [])
 *
 *     <ChipCell v-model="places" />
 *
 * What is chosen from a list is kept as its id, never as its place or as the object: both are others after the next answer.
 */
export function useHeld<Value>(start: () => Value): Held<Value> {
  const state = reactive({ value: copyOf(start()) }) as { value: Value }
  let isHeld = false

  function follow() {
    if (isHeld) return
    state.value = copyOf(start())
    isHeld = false
  }

  watch(start, follow, { flush: 'sync' })
  // A change within a list counts like a new list.
  watch(state, () => (isHeld = true), { deep: true, flush: 'sync' })

  const value = computed({
    get: () => state.value,
    set: (value) => {
      state.value = value
      isHeld = true
    },
  })
  function letGo() {
    isHeld = false
    follow()
  }
  return Object.assign(value, { hold: () => void (isHeld = true), letGo })
}

/** Lists and plain objects anew, down to what is in them. */
function copyOf<Value>(value: Value): Value {
  const raw = toRaw(value)
  if (Array.isArray(raw)) return raw.map(copyOf) as Value
  if (Object.prototype.toString.call(raw) !== '[object Object]') return raw
  const entries = Object.entries(raw as object).map(([key, entry]) => [key, copyOf(entry)])
  return Object.fromEntries(entries) as Value
}
