import { shallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { succeeded, type Reply } from './reply'

/** What an operation answers, asked again each time the page comes to the top. A failure leaves what is there. */
export function useAnswer<Data>(ask: () => Promise<Reply<Data>>) {
  const answer = shallowRef<Data>()

  async function load() {
    const reply = await ask()
    if (succeeded(reply)) answer.value = reply.data
  }

  onPageShow(load)
  return { answer, load }
}
