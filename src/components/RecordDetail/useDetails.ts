import { ref, shallowRef } from 'vue'
import { onPageShow, useLeave } from '@/platform/pageHooks'
import { succeeded, type Reply } from '@/service/reply'

/**
 * Reads what a detail page shows each time the page comes to the top. A failed answer leaves what is there; a page
 * whose record has been deleted meanwhile closes.
 */
export function useDetails<Details>(fetch: () => Promise<Reply<Details>>) {
  const details = shallowRef<Details>()
  const isLoading = ref(true)
  const leave = useLeave()
  let turn = 0

  async function reload() {
    const ours = ++turn
    isLoading.value = true
    const reply = await fetch()
    if (ours !== turn) return
    isLoading.value = false
    const isRefused = reply && Number(reply.code) === 0
    if (succeeded(reply)) details.value = reply.data
    else if (isRefused && details.value) leave()
  }

  onPageShow(reload)
  return { details, isLoading, reload }
}
