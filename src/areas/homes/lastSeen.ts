import { reactive, watch } from 'vue'
import { store } from '@/app/session/store'
import { currentProjectId } from '@/app/session/workspace'
import { storageGet, storageSet } from '@/platform/storage'

const MOST_PLACES = 5

/**
 * Values that are there at once: as this user last saw them in this project department, until the service's
 * answers take their place.
 */
export function lastSeen<Values extends object>(key: string, start: Values): Values {
  const place = `${store.vuex_info.user_id}/${currentProjectId()}`
  const seen = storageGet<Record<string, Partial<Values>>>(key) || {}
  const values = reactive({ ...start, ...seen[place] }) as Values

  watch(values, () => {
    // This place comes first, so that the oldest drop out.
    const places = Object.entries({ [place]: values, ...seen, [place]: values })
    storageSet(key, Object.fromEntries(places.slice(0, MOST_PLACES)))
  })
  return values
}
