import { sameId } from '@/service/reply'
import { store, storedState } from './store'

/**
 * Tabs of one browser share the session and the place where the user works. Who comes back to a tab after changing
 * either in another one finds it started anew, or it would save his records in the place that he has left.
 */
export function followOtherTabs() {
  document.addEventListener('visibilitychange', () => {
    const stored = storedState()
    const isOutdated = (['vuex_token', 'company_id', 'project_id'] as const).some(
      (key) => !sameId(store[key], stored[key]),
    )
    if (document.visibilityState === 'visible' && isOutdated) location.replace(location.pathname)
  })
}
