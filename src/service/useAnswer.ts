import { ref, shallowRef, type Ref, type ShallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { succeeded, type Reply } from './reply'

/** What a page shows of an answer; `LoadFrame` draws it. */
export interface Answer<Data> {
  /** Undefined until it has come. */
  answer: ShallowRef<Data | undefined>
  isLoading: Ref<boolean>
  /** What the service said when it refused; else empty. */
  refusal: Ref<string>
  load: () => Promise<void>
}

/**
 * What an operation answers, asked again each time the page comes to the top. A failure leaves what is there; an answer
 * that a newer one has overtaken is dropped.
 */
export function useAnswer<Data>(
  ask: () => Promise<Reply<Data>>,
  whenRefused?: (present: Data | undefined) => void,
): Answer<Data> {
  const answer = shallowRef<Data>()
  const isLoading = ref(true)
  const refusal = ref('')
  let turn = 0

  async function load() {
    const ours = ++turn
    isLoading.value = true
    const reply = await ask()
    if (ours !== turn) return
    isLoading.value = false
    const isRefused = reply && Number(reply.code) === 0
    refusal.value = (isRefused && reply.msg) || ''
    if (succeeded(reply)) answer.value = reply.data
    else if (isRefused) whenRefused?.(answer.value)
  }

  onPageShow(load)
  return { answer, isLoading, refusal, load }
}
