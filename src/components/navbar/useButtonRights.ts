import { computed, reactive, watch } from 'vue'
import { currentApplication } from '@/app/session/currentApplication'
import { currentCompanyId, currentProjectId } from '@/app/session/workspace'
import { onAppEvent } from '@/platform/events'
import { $api } from '@/service/api'
import { succeeded } from '@/service/reply'
import { isAddButton, isOfCompany, isSettingsButton, mayAdd, type NavbarButton } from './navbarButton'

type Side = 'company' | 'project'
const sideOf = (button: NavbarButton): Side => (isOfCompany(button) ? 'company' : 'project')

/**
 * The icons to be shown: those that add something while the rights on show allow it, those for settings to whoever may
 * manage, whenever they come; all others as their page says.
 */
export function useButtonRights(buttons: () => NavbarButton[], checks: boolean) {
  const maySetUp = reactive<Partial<Record<Side, boolean>>>({})

  function isShown(button: NavbarButton) {
    if (checks && isAddButton(button)) return mayAdd(button)
    if (checks && isSettingsButton(button)) return maySetUp[sideOf(button)] ?? !button.hide
    return !button.hide
  }

  const sides = computed(() => new Set(checks ? buttons().filter(isSettingsButton).map(sideOf) : []))
  watch(
    sides,
    async (wanted) => {
      for (const side of wanted) maySetUp[side] ??= await managesOn(side)
    },
    { immediate: true },
  )
  onAppEvent('rights-changed', async () => {
    for (const side of sides.value) maySetUp[side] = await managesOn(side)
  })

  return computed(() => buttons().filter(isShown))
}

async function managesOn(side: Side) {
  const reply = await $api.getMemberUse({
    company_id: currentCompanyId(),
    menu_id: currentApplication()?.id,
    project_id: side === 'company' ? undefined : currentProjectId(),
  })
  if (!succeeded(reply)) return false
  const company = Number(reply.data.c_identity)
  const project = Number(reply.data.p_identity)
  const runsApplication = Number(reply.data.is_admin_auth) === 1
  return side === 'company' ? company === 1 : project === 1 || (runsApplication && !company && !project)
}
