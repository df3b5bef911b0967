import { reactive, watch } from 'vue'
import { merged } from './merged'

/**
 * The fields of a dialog that changes a part of what its page has loaded. When the page loads again, as after somebody
 * else's change, they show what is stored by now, but for what the user has typed.
 */
export function useFollowing<Fields extends object>(stored: () => Fields): Fields {
  let start = stored()
  const fields = reactive({ ...start }) as Fields
  watch(stored, (present) => {
    Object.assign(fields, merged(start, { ...fields }, present))
    start = present
  })
  return fields
}
