import { sameId } from '@/service/reply'
import { store } from './store'

/**
 * Remembers who uses the app now: whatever comes late asks whether he still does. A user who has signed in again, perhaps
 * in another window, is the same.
 */
export function rememberUser(): () => boolean {
  const { vuex_token: token, vuex_info: user } = store
  return () =>
    store.vuex_token === token ||
    Boolean(token && store.vuex_token && sameId(store.vuex_info.user_id, user.user_id))
}

/** The company and the project department where the user works, as one text; it changes with either. */
export const currentPlace = () => `${store.company_id}/${Number(store.project_id) || 0}`
