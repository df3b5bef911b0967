import { ref, shallowRef, watch, type Ref, type ShallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { isForbidden, messageOf, succeeded, type Reply } from './reply'
import { useNewest } from './useNewest'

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
  /** Not again when the user comes back, unless it failed: for what hardly changes. */
  once?: boolean
  /** The service said no; with what was there before. */
  refused?: (present: Data | undefined) => void
}

/**
 * What an operation answers, asked again each time the page comes to the top, and when a part that needs it is drawn later.
 * A failure leaves what is there, unless the user may no longer see it; a lost answer is asked for once more then. Only the
 * latest answer counts, and only for whoever asked, where he asked.
 *
 * What the user may change starts from it with `useHeld`, so that the next answer leaves his changes alone. What a sheet or
 * a button needs is there with `needed`, also when it got lost before.
 */
export function useAnswer<Data>(
  ask: () => Promise<Reply<Data>>,
  { about, once, refused }: AnswerOptions<Data> = {},
): Answer<Data> {
  const answer = shallowRef<Data>()
  const isLoading = ref(true)
  const refusal = ref('')
  const newest = useNewest()

  let turn = 0
  let latest: Promise<void>
  const load = () => (latest = read(++turn))

  /** Whoever waits for an answer that a newer one has overtaken waits for that. */
  async function read(ours: number): Promise<void> {
    isLoading.value = true
    let reply = await newest(ask)
    // What is on show would look as if the save before had failed.
    if (reply === false && answer.value !== undefined) reply = await newest(ask)
    if (reply === undefined) return ours === turn ? undefined : latest
    isLoading.value = false
    const isRefused = reply && Number(reply.code) === 0
    refusal.value = ((isRefused || isForbidden(reply)) && messageOf(reply)) || ''
    if (succeeded(reply)) answer.value = reply.data
    else if (isForbidden(reply)) answer.value = undefined
    else if (isRefused) refused?.(answer.value)
  }

  if (once) load()
  onPageShow(() => (once ? askAgain({ answer, isLoading, load }) : load()))
  if (about) {
    watch(about, () => {
      answer.value = undefined
      load()
    })
  }
  return { answer, isLoading, refusal, load }
}

/** Asks again for what didn't come, unless it is on its way. */
export async function askAgain({ answer, isLoading, load }: Omit<Answer<unknown>, 'refusal'>) {
  if (answer.value === undefined && !isLoading.value) await load()
}

/**
 * What somebody needs at this moment, such as the choices on a sheet that he opens: at once where it is there, else it is
 * waited for, and asked again when it got lost. Undefined when it doesn't come this time either.
 *
 *     const parties = useAnswer(() => $api.payeeList({ project_id }), { once: true })
 *     const open = async () => (choosing.value = Boolean(await underVeil(needed(parties))))
 */
export async function needed<Data>({ answer, load }: Answer<Data>): Promise<Data | undefined> {
  if (answer.value === undefined) await load()
  return answer.value
}
