import { reactive, ref, shallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { underVeil } from '@/platform/toast'
import { succeeded, type Reply } from '@/service/reply'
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
export function useMemberCard<Who>(ask: (who: Who) => Promise<Reply<AnyMemberCard>>) {
  const info = shallowRef<AnyMemberCard>()
  const show = ref(false)
  const newest = useNewest()
  let shown: Who

  async function load(who: Who) {
    const reply = await newest(() => ask(who))
    if (!reply || !succeeded(reply)) return false
    info.value = reply.data
    return true
  }

  async function openCard(who: Who) {
    if (!(await underVeil(load(who)))) return
    shown = who
    show.value = true
  }
  onPageShow(() => show.value && load(shown))

  return { card: reactive({ info, show }), openCard }
}
