import { readonly, ref } from 'vue'
import { workspaceIds } from '@/app/session/workspace'
import { emitAppEvent } from '@/platform/events'
import { useLeave, usePageContext } from '@/platform/pageHooks'
import { back, draftOn } from '@/platform/pageStack'
import { randomId } from '@/platform/randomId'
import { coverUntil } from '@/platform/saveUnderWay'
import { hideMessage, showToast } from '@/platform/toast'
import { useKept } from '@/platform/useKept'
import { messageOf, newerState, succeeded, type NewerState, type Reply } from './reply'

interface SaveOptions {
  /** Shown in place of the service's message when it has accepted; empty for nothing. */
  says?: string
  /**
   * Somebody else has changed it since the page has shown it. The user has been told who; the page shows what is there
   * now and keeps what he has typed, so that he can save again.
   */
  outdated?: (newer: NewerState, refusal: string) => unknown
  /** The same request may be meant anew, as to pin and to unpin: it's a repeat only until the page shows what is stored. */
  repeatable?: boolean
}

/** What was sent by saves that nobody waits for any more, with their ids: whoever enters the same again means that one. */
const onTheirWay = new Map<string, string>()

/**
 * The one way to save: sends, shows the service's message and goes on once it has accepted. A page with a `useForm` takes
 * `save` and the rest from there.
 *
 *     const { save, isSaving, leave } = useSave({ outdated: member.load })
 *     const submit = () => save($api.editProjectMember, { …, before: card.job }, () => leave(800))
 *
 *     <PageButton :busy="isSaving" @click="submit">保存</PageButton>
 *
 * What replaces something stored says what it starts from; the types ask for it (`operations/operation.ts`).
 *
 * Further taps do nothing until what follows is done too, or the page has left. `save` answers whether the service has
 * accepted, as the `act` of a question wants it. Until the answer is there the app is covered.
 *
 * A sheet or dialog is a draft from its opening to its closing, and so is the page itself. All tries of a draft carry the same
 * `request_id` until one is accepted: nothing is created twice, and what the user has corrected meanwhile changes what a try
 * has stored whose answer got lost. An operation of one's own passes on what it is given:
 * `(sent) => $api.editMember({ ...ids, ...sent })`.
 */
export function useSave({ says, outdated, repeatable }: SaveOptions = {}) {
  const { page, lostSaves } = usePageContext()
  const isSaving = ref(false)
  const leavePage = useLeave()
  let isLeaving = false
  const ids = new WeakMap<object, string>()
  // The phone may reload the app before the answer comes, and what was typed is there again.
  const kept = useKept('save', () => ids.get(page))
  if (kept) ids.set(page, kept as string)

  async function save<Sent extends object, Data>(
    operation: (params: Sent) => Promise<Reply<Data>>,
    params: NoInfer<Sent>,
    accepted?: (data: Data) => unknown,
  ): Promise<boolean> {
    if (isSaving.value) return false
    isSaving.value = true
    try {
      return await send(operation, params, accepted)
    } finally {
      isSaving.value = isLeaving
    }
  }

  async function send<Sent extends object, Data>(
    operation: (params: Sent) => Promise<Reply<Data>>,
    params: Sent,
    accepted?: (data: Data) => unknown,
  ): Promise<boolean> {
    const draft = draftOn(page)
    const sent = JSON.stringify(params)
    // What a call is about may stand in its page or place alone.
    const entry = JSON.stringify([page.route, page.query, workspaceIds(), params])
    const known = repeatable ? undefined : (ids.get(draft) ?? onTheirWay.get(entry))
    const request_id = known ?? lostSaves.get(sent) ?? randomId()
    ids.set(draft, request_id)
    hideMessage()
    const answered = operation({ ...params, request_id })
    const reply = await coverUntil(answered)
    if (!reply) {
      lostSaves.set(sent, request_id)
      onTheirWay.set(entry, request_id)
      answered.then((late) => {
        onTheirWay.delete(entry)
        foundOut(late, draft)
      })
    }
    const isAccepted = succeeded(reply)
    if (isAccepted) {
      ids.delete(draft)
      lostSaves.clear()
      onTheirWay.clear()
    }
    tell(reply)
    if (isAccepted) await accepted?.(reply.data)
    const newer = newerState(reply)
    if (newer) await outdated?.(newer, messageOf(reply) ?? '')
    return isAccepted
  }

  const tell = (reply: Reply) => showToast(succeeded(reply) ? (says ?? reply.msg) : messageOf(reply))

  /** The page in sight shows what has become of it, also to a user who hasn't waited. */
  function foundOut(late: Reply, draft: object) {
    // What is entered there next is another entry, unless it is on its way already.
    if (succeeded(late) && !isSaving.value) ids.delete(draft)
    // Whoever has left hears also of what is silent for those who see it.
    showToast(succeeded(late) ? says || late.msg : messageOf(late))
    emitAppEvent('read-again')
  }

  /** Leaves the page after a moment, so that the message can be read; back, unless told where to. */
  function leave(delay?: number, go?: () => void) {
    isLeaving = isSaving.value = true
    leavePage(delay, () => {
      ;(go ?? back)()
      // It may be open below the page that has come.
      isLeaving = isSaving.value = false
    })
  }

  return { save, leave, isSaving: readonly(isSaving) }
}
