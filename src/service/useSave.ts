import { readonly, ref } from 'vue'
import { useLeave, usePageContext } from '@/platform/pageHooks'
import { back, type OpenPage } from '@/platform/pageStack'
import { randomId } from '@/platform/randomId'
import { showToast } from '@/platform/toast'
import { useKept } from '@/platform/useKept'
import { messageOf, newerState, succeeded, type NewerState, type Reply } from './reply'

interface SaveOptions {
  /** Shown in place of the service's message when it has accepted; empty for nothing. */
  says?: string
  /**
   * Somebody else has changed it since the page has shown it. The user has been told who; the page shows what is there
   * now and keeps what he has typed, so that he can save again.
   */
  outdated?: (newer: NewerState) => unknown
}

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
 * accepted, as the `act` of a question wants it. Where the page has no busy button, cover it: `underVeil(save(…))`.
 * When the answer gets lost, the next try carries the same `request_id`: nothing is created twice, and what the user has
 * corrected meanwhile changes what the first try has stored. An operation of one's own passes on what it is given:
 * `(sent) => $api.editMember({ ...ids, ...sent })`.
 */
export function useSave({ says, outdated }: SaveOptions = {}) {
  const { page } = usePageContext()
  const isSaving = ref(false)
  const leavePage = useLeave()
  let isLeaving = false
  // The phone may reload the app before the answer comes, and what was typed is there again.
  const kept = useKept('save', () => request_id || undefined)
  let request_id = (kept as string | undefined) ?? ''

  async function save<Sent extends object, Data>(
    operation: (params: Sent) => Promise<Reply<Data>>,
    params: NoInfer<Sent>,
    accepted?: (data: Data) => unknown,
  ): Promise<boolean> {
    if (isSaving.value) return false
    isSaving.value = true
    const saved = send(operation, params, accepted)
    underWay.set(page, saved)
    try {
      return await saved
    } finally {
      isSaving.value = isLeaving
      if (underWay.get(page) === saved) underWay.delete(page)
    }
  }

  async function send<Sent extends object, Data>(
    operation: (params: Sent) => Promise<Reply<Data>>,
    params: Sent,
    accepted?: (data: Data) => unknown,
  ): Promise<boolean> {
    request_id ||= randomId()
    const reply = await operation({ ...params, request_id })
    if (reply) request_id = ''
    const isAccepted = succeeded(reply)
    showToast(isAccepted ? (says ?? reply.msg) : messageOf(reply))
    if (isAccepted) await accepted?.(reply.data)
    const newer = newerState(reply)
    if (newer) await outdated?.(newer)
    return isAccepted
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

const underWay = new WeakMap<OpenPage, Promise<boolean>>()

/** What comes of the save that is on its way from a page; leaving waits for it. */
export const saveFrom = (page: OpenPage) => underWay.get(page)
