import { reactive, ref, shallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { showToast, underVeil } from '@/platform/toast'
import { messageOf, succeeded, type Reply } from '@/service/reply'
import { useNewest } from '@/service/useNewest'
import type { AnyMemberCard } from './cardVariants'

/**
 * The card of whom the user taps. It is asked for first, so that it opens with all that it says, and again when he comes
 * back to it from a page where his rights or his place have changed.
 *
 *     const { card, openCard } = useMemberCard((member_id: Id) => $api.getMemberInfo({ company_id, member_id }))
 *
 *     <detailsPopup v-bind="card" @close="card.show = false" />
 */
export function useMemberCard<Who>(
  ask: (who: Who) => Promise<Reply<AnyMemberCard>>,
  /** Shows the service's message when a tap is refused. */
  { tellRefusal = false } = {},
) {
  const info = shallowRef<AnyMemberCard>()
  const show = ref(false)
  const newest = useNewest()
  let shown: Who

  async function load(who: Who) {
    const reply = await newest(() => ask(who))
    if (reply && succeeded(reply)) info.value = reply.data
    return reply
  }

  async function openCard(who: Who) {
    const reply = await underVeil(load(who))
    if (!reply) return
    if (!succeeded(reply)) return tellRefusal && showToast(messageOf(reply))
    shown = who
    show.value = true
  }
  onPageShow(() => show.value && load(shown))

  return { card: reactive({ info, show }), openCard }
}
