import { computed, shallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { $api } from '@/service/api'
import { succeeded, type Id } from '@/service/reply'
import type { MemberIdentity } from '@/service/types/session'

/** What the user may do with a company or a project department. Asked again on every return to the page. */
export function useRoles(ids: { company_id?: Id; project_id?: Id }) {
  const identity = shallowRef<MemberIdentity>()
  const isCompanySuper = computed(() => Number(identity.value?.c_identity) === 1)
  const isProjectSuper = computed(() => Number(identity.value?.p_identity) === 1)

  onPageShow(async () => {
    const reply = await $api.getMemberUse(ids)
    if (succeeded(reply)) identity.value = reply.data
  })

  return {
    /** Undefined until it is known. */
    runsCompany: computed(() => identity.value && Number(identity.value.c_identity) > 0),
    isCompanySuper,
    /** May dissolve it and hand over its super administrator's role. */
    owns: computed(() => isCompanySuper.value || isProjectSuper.value),
    mayEdit: computed(() => isCompanySuper.value || Number(identity.value?.p_identity) > 0),
  }
}
