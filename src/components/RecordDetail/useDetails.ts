import { shallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { succeeded, type Reply } from '@/service/reply'

/** Reads what a detail page shows each time the page comes to the top. A refused answer leaves what is there. */
export function useDetails<Details>(fetch: () => Promise<Reply<Details>>) {
  const details = shallowRef<Details>()
  let turn = 0

  async function reload() {
    const ours = ++turn
    const reply = await fetch()
    if (ours === turn && succeeded(reply)) details.value = reply.data
  }

  onPageShow(reload)
  return { details, reload }
}
