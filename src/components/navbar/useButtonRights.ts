import { computed, reactive, watch } from 'vue'
import { currentApplication, type AppRecord } from '@/app/session/currentApplication'
import { currentCompanyId, currentProjectId } from '@/app/session/workspace'
import { onAppEvent } from '@/platform/events'
import { onPageShow } from '@/platform/pageHooks'
import { parseAddress, readObject } from '@/platform/pageQuery'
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

  const settings = computed(() => (checks ? buttons().filter(isSettingsButton) : []))
  const asked = new Set<Side>()

  /** An answer that got lost leaves what is there, and is asked for again when the page next shows. */
  async function ask(anew = false) {
    for (const button of settings.value) {
      const side = sideOf(button)
      if (asked.has(side) && !anew) continue
      asked.add(side)
      const may = await mayOpen(button)
      if (may === undefined) asked.delete(side)
      else maySetUp[side] = may
    }
  }

  watch(settings, () => ask(), { immediate: true })
  onPageShow(() => ask())
  onAppEvent('rights-changed', () => ask(true))

  return computed(() => buttons().filter(isShown))
}

/** Of the application that the settings are for; where they don't name it, it is the one that the user came from. */
async function mayOpen(button: NavbarButton) {
  const side = sideOf(button)
  const named = readObject<AppRecord>(parseAddress(button.url).query.key)
  const reply = await $api.getMemberUse({
    company_id: currentCompanyId(),
    menu_id: named?.id ?? currentApplication()?.id,
    project_id: side === 'company' ? undefined : currentProjectId(),
  })
  if (!reply) return undefined
  if (!succeeded(reply)) return false
  const company = Number(reply.data.c_identity)
  const project = Number(reply.data.p_identity)
  const runsApplication = Number(reply.data.is_admin_auth) === 1
  return side === 'company' ? company === 1 : project === 1 || (runsApplication && !company && !project)
}
