import { computed, ref } from 'vue'
import type { MemberRow } from '@/areas/members/memberRow'
import { $api } from '@/service/api'
import { bookLevelRefusal } from '@/service/memberRights'
import type { AccessLevel } from '@/service/types/member'
import type { InWorkspace } from '@/service/types/place'
import { useAnswer } from '@/service/useAnswer'

/** How far a member sees into the address book, and why the user can't change that, if he can't. */
export function useBookLevel(member: MemberRow | undefined, place: InWorkspace) {
  const level = ref(Number(member?.auth ?? 0) as AccessLevel)
  const viewer = useAnswer(() => $api.getMemberUse(place))

  const refusal = computed(() => {
    if (Number(member?.c_identity) === 1) return '无法编辑企业超管权限'
    return viewer.answer.value && member && bookLevelRefusal(viewer.answer.value, member)
  })

  /** Comes with the applications of another member. */
  function takeOver(others?: AccessLevel) {
    if (others !== undefined && !refusal.value) level.value = others
  }

  return { level, refusal, takeOver }
}
