import { sameId } from '@/service/reply'
import { $u, latestSession, store } from './store'

/**
 * Each window works in a place of its own. But whoever signs in again in one of them goes on in the others, which his new
 * session may have ended.
 */
export function followOtherTabs() {
  const follow = () => {
    const { vuex_token, vuex_info } = latestSession()
    const isSameUser = sameId(vuex_info?.user_id, store.vuex_info.user_id)
    if (vuex_token && vuex_token !== store.vuex_token && isSameUser) $u.vuex('vuex_token', vuex_token)
  }
  window.addEventListener('focus', follow)
  // It comes first, and the page reads its data again then.
  document.addEventListener('visibilitychange', follow)
}
