import { reactive, ref, shallowRef } from 'vue'
import { underVeil } from '@/platform/toast'
import { succeeded, type Reply } from '@/service/reply'
import type { AnyMemberCard } from './cardVariants'

/**
 * The card of whom the user taps. It is asked for first, so that it opens with all that it says.
 *
 *     const { card, openCard } = useMemberCard((member_id: Id) => $api.getMemberInfo({ company_id, member_id }))
 *
 *     <detailsPopup v-bind="card" @close="card.show = false" />
 */
export function useMemberCard<Who>(ask: (who: Who) => Promise<Reply<AnyMemberCard>>) {
  const info = shallowRef<AnyMemberCard>()
  const show = ref(false)

  async function openCard(who: Who) {
    const reply = await underVeil(ask(who))
    if (!succeeded(reply)) return
    info.value = reply.data
    show.value = true
  }

  return { card: reactive({ info, show }), openCard }
}
