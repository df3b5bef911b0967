import { ref, shallowRef, watch, type Ref, type ShallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { isForbidden, messageOf, succeeded, type Reply } from './reply'

/** What a page shows of an answer; `LoadFrame` draws it. */
export interface Answer<Data> {
  /** Undefined until it has come. */
  answer: ShallowRef<Data | undefined>
  isLoading: Ref<boolean>
  /** What the service said when it refused; else empty. */
  refusal: Ref<string>
  load: () => Promise<void>
}

interface AnswerOptions<Data> {
  /** What is asked about, where the user can change that on the page: what is there then goes, and it is asked anew. */
  about?: () => unknown
  /** Not again when the user comes back: for what he changes here himself. */
  once?: boolean
  /** The service said no; with what was there before. */
  refused?: (present: Data | undefined) => void
}

/**
 * What an operation answers, asked again each time the page comes to the top. A failure leaves what is there, unless the
 * user may no longer see it; an answer that a newer one has overtaken is dropped.
 */
export function useAnswer<Data>(
  ask: () => Promise<Reply<Data>>,
  { about, once, refused }: AnswerOptions<Data> = {},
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
    refusal.value = ((isRefused || isForbidden(reply)) && messageOf(reply)) || ''
    if (succeeded(reply)) answer.value = reply.data
    else if (isForbidden(reply)) answer.value = undefined
    else if (isRefused) refused?.(answer.value)
  }

  if (once) load()
  else onPageShow(load)
  if (about) {
    watch(about, () => {
      answer.value = undefined
      load()
    })
  }
  return { answer, isLoading, refusal, load }
}
