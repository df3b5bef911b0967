import { computed } from 'vue'
import { $api } from '@/service/api'
import type { InWorkspace } from '@/service/types/place'
import { useAnswer } from '@/service/useAnswer'

/** What the user may do with a company or a project department. Asked again on every return to the page. */
export function useRoles(ids: InWorkspace) {
  const { answer: identity } = useAnswer(() => $api.getMemberUse(ids))
  const isCompanySuper = computed(() => Number(identity.value?.c_identity) === 1)
  const isProjectSuper = computed(() => Number(identity.value?.p_identity) === 1)

  return {
    isKnown: computed(() => identity.value !== undefined),
    /** Undefined until it is known. */
    runsCompany: computed(() => identity.value && Number(identity.value.c_identity) > 0),
    isCompanySuper,
    /** May dissolve it and hand over its super administrator's role. */
    owns: computed(() => isCompanySuper.value || isProjectSuper.value),
    mayEdit: computed(() => isCompanySuper.value || Number(identity.value?.p_identity) > 0),
  }
}
