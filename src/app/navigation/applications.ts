import { showToast } from '@/platform/toast'
import type { MenuItem } from '@/service/types/application'
import { goPage } from './goPage'
import { navJson } from './navJson'
import { currentProjectId } from '../session/workspace'

/** Tells a user who has no right to the application. */
export function mayOpen({ no_auth }: MenuItem): boolean {
  if (Number(no_auth) !== 1) return true
  showToast('您暂无权限，请联系管理员')
  return false
}

export const isDriveApplication = ({ menu_type }: Pick<MenuItem, 'menu_type'>) => menu_type === 'qvbank'

/** Opens an application of the project department; one without a page of its own opens nothing. */
export function openApplication(application: MenuItem, query?: { dish_id: MenuItem['dish_id'] }) {
  const { title, dish_id } = application
  const page = navJson[title]
  if (isDriveApplication(application)) {
    goPage('pages/qvbank/project_information/index', { id: dish_id, project_id: currentProjectId(), title })
  } else if (page) {
    goPage(page, { title, ...query })
  }
}
