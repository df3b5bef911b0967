import { readonly, ref } from 'vue'
import { useLeave } from '@/platform/pageHooks'
import { randomId } from '@/platform/randomId'
import { showToast } from '@/platform/toast'
import { messageOf, succeeded, type Reply } from './reply'

interface SaveOptions {
  /** Shown in place of the service's message when it has accepted; empty for nothing. */
  says?: string
}

/**
 * The one way to save: sends, shows the service's message and goes on once it has accepted.
 *
 *     const { save, isSaving, leave } = useSave()
 *     const submit = () => save($api.addDepartment, { company_id, name: name.value }, () => leave(800))
 *
 *     <PageButton :busy="isSaving" @click="submit">保存</PageButton>
 *
 * Further taps do nothing until what follows is done too, or the page has left. `save` answers whether the service has
 * accepted, as the `act` of a question wants it. Where the page has no busy button, cover it: `underVeil(save(…))`.
 * When the answer gets lost, the next try carries the same `request_id`, so that nothing is created twice.
 */
export function useSave({ says }: SaveOptions = {}) {
  const isSaving = ref(false)
  const leavePage = useLeave()
  let isLeaving = false
  let request_id = ''

  async function save<Sent extends object, Data>(
    operation: (params: Sent) => Promise<Reply<Data>>,
    params: NoInfer<Sent>,
    accepted?: (data: Data) => unknown,
  ): Promise<boolean> {
    if (isSaving.value) return false
    isSaving.value = true
    request_id ||= randomId()
    try {
      const reply = await operation({ ...params, request_id })
      if (reply) request_id = ''
      const isAccepted = succeeded(reply)
      showToast(isAccepted ? (says ?? reply.msg) : messageOf(reply))
      if (isAccepted) await accepted?.(reply.data)
      return isAccepted
    } finally {
      isSaving.value = isLeaving
    }
  }

  /** Leaves the page after a moment, so that the message can be read; back, unless told where to. */
  function leave(...how: Parameters<typeof leavePage>) {
    isLeaving = isSaving.value = true
    leavePage(...how)
  }

  return { save, leave, isSaving: readonly(isSaving) }
}
