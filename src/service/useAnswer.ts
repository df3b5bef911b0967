import { ref, shallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { succeeded, type Reply } from './reply'

/**
 * What an operation answers, asked again each time the page comes to the top. A failure leaves what is there; an answer
 * that a newer one has overtaken is dropped.
 */
export function useAnswer<Data>(
  ask: () => Promise<Reply<Data>>,
  whenRefused?: (present: Data | undefined) => void,
) {
  const answer = shallowRef<Data>()
  const isLoading = ref(true)
  let turn = 0

  async function load() {
    const ours = ++turn
    isLoading.value = true
    const reply = await ask()
    if (ours !== turn) return
    isLoading.value = false
    const isRefused = reply && Number(reply.code) === 0
    if (succeeded(reply)) answer.value = reply.data
    else if (isRefused) whenRefused?.(answer.value)
  }

  onPageShow(load)
  return { answer, isLoading, load }
}
