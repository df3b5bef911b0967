import { nextTick, reactive } from 'vue'
import type { Id } from '@/service/reply'

/**
 * The department or group that the user taps. `departmentDetails` asks for its members and opens when they are there.
 *
 *     const { place, openPlace, closePlace } = usePlacePopup()
 *
 *     <departmentDetails v-bind="place" @open="place.show = true" @close="closePlace" />
 */
export function usePlacePopup() {
  const place = reactive<{ show: boolean; id: Id; name: string }>({ show: false, id: '', name: '' })

  async function openPlace({ id, name }: { id: Id; name: string }) {
    // The same one is asked for again, also when it didn't come the last time.
    place.id = ''
    await nextTick()
    Object.assign(place, { id, name })
  }

  const closePlace = () => Object.assign(place, { show: false, id: '' })

  return { place, openPlace, closePlace }
}
