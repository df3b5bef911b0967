import { onScopeDispose } from 'vue'
import { refreshUser } from '@/app/session/session'
import { store } from '@/app/session/store'

const A_SECOND = 1000
/** Each question in vain shows a message. */
const WITHOUT_NETWORK = 10_000

/** Asks every second whether the user has confirmed his address in the mail, as long as the page is open. */
export function useEmailConfirmation(confirmed: () => void) {
  let timer = 0

  async function ask() {
    const ours = timer
    const reply = await refreshUser()
    if (ours !== timer) return
    if (store.vuex_info.email) confirmed()
    else if (store.vuex_token) wait(reply ? A_SECOND : WITHOUT_NETWORK)
  }

  function wait(delay = A_SECOND) {
    clearTimeout(timer)
    timer = window.setTimeout(ask, delay)
  }

  onScopeDispose(() => {
    clearTimeout(timer)
    timer = 0
  })

  return () => wait()
}
