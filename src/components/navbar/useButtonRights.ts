import { watch } from 'vue'
import { currentCompanyId, currentProjectId } from '@/app/session/workspace'
import { storageGet } from '@/platform/storage'
import { $api } from '@/service/api'
import { permissionStore } from '@/service/permissionStore'
import { succeeded } from '@/service/reply'
import { isAddButton, isSettingsButton, type NavbarButton } from './navbarButton'

/** Shows add icons while the current rights allow them, and settings icons to those who may manage. */
export async function useButtonRights(buttons: NavbarButton[]) {
  for (const button of buttons.filter(isAddButton)) {
    watch(permissionStore.reactivePermissions, () => (button.hide = !mayAdd(button)), { immediate: true })
  }
  for (const button of buttons.filter(isSettingsButton)) button.hide = !(await maySetUp(button))
}

function mayAdd({ authType }: NavbarButton) {
  return authType === 'c_auth'
    ? permissionStore.hasPermission('2', 'c_auth')
    : permissionStore.hasPermission('0', 'p_auth')
}

async function maySetUp({ authType }: NavbarButton) {
  const isCompany = authType === 'c_auth'
  const reply = await $api.getMemberUse({
    company_id: currentCompanyId(),
    menu_id: currentApplicationId(),
    project_id: isCompany ? undefined : currentProjectId(),
  })
  if (!succeeded(reply)) return false
  const company = Number(reply.data.c_identity)
  const project = Number(reply.data.p_identity)
  const runsApplication = Number(reply.data.is_admin_auth) === 1
  return isCompany ? company === 1 : project === 1 || (runsApplication && !company && !project)
}

/** The application that the user came from, as the workbench stored it. */
function currentApplicationId(): string | undefined {
  const stored = storageGet<string | { id?: string }>('appinfo')
  try {
    const application = typeof stored === 'string' ? (JSON.parse(stored) as { id?: string }) : stored
    return application.id || undefined
  } catch {
    return undefined
  }
}
