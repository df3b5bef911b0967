import { currentProjectId } from '@/app/session/workspace'
import { open } from '@/platform/pageStack'
import { showToast } from '@/platform/toast'
import { permissionStore } from '@/service/permissionStore'
import { companyAllows, projectAllows } from '@/service/rights'

/** One icon at the right end of the top bar; also the target of a list's add button. */
export interface NavbarButton {
  src?: string
  /** Said instead of the picture where it can't be seen. */
  name?: string
  /** An address to open, a word with "click" to report, or a text to show. */
  url: string
  /** What `rightClick` carries in place of the url. */
  type?: string
  /** Whose rights govern the icon; the project department's unless it says "c_auth". */
  authType?: string
  /** "add" marks an icon that adds something, whatever its url. */
  authVal?: string
  hide?: boolean
  width?: number
  height?: number
}

/** The url of an icon that adds something to a project department: without one, a tap says so at once. */
export const inProject = (url: string) => (currentProjectId() ? url : '请先选择项目部')

export const isSettingsButton = ({ url }: NavbarButton) =>
  url.includes('pages/manage/application/set_application/index')

export const isAddButton = ({ url, authVal }: NavbarButton) =>
  url.includes('pages/form/') || url.includes('pages/project/myLog/creatLog') || authVal === 'add'

export const isOfCompany = ({ authType }: NavbarButton) => authType === 'c_auth'

/** Whether the rights on show allow adding what the icon adds. */
export function mayAdd(button: NavbarButton) {
  const { c_auth, p_auth } = permissionStore.reactivePermissions.value
  return isOfCompany(button) ? companyAllows(c_auth, 'add') : projectAllows(p_auth, 'add')
}

export function tapButton({ url, type }: NavbarButton, report: (word: string) => void) {
  if (url.includes('/pages')) open(url)
  else if (url.includes('click')) report(type ?? url)
  else showToast(url)
}
