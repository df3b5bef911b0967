import type { Id } from '../reply'
import type { ApplicationList } from '../types/application'
import type { InWorkspace } from '../types/place'
import { post } from './operation'

/** Applications and the rights on them. */
export const applications = {
  setPermissions: post('/api/auth/company_member_use'),
  delMemberUse: post('/api/auth/del_member_use'),
  setApplicationStatus: post('/api/auth/exit_menu_auth'),
  getApplicationMemberList: post('/api/auth/member_use_list'),
  project_member_list: post('/api/auth/project_member_list'),
  setItemViewAuth: post('/api/auth/update_board_auth'),
  updateCompanyAuth: post('/api/auth/update_member_auth'),
  updateTeamAuth: post('/api/auth/update_project_team_auth'),
  addApp: post('/api/menu/add'),
  deleteMenu: post('/api/menu/delete'),
  editMenu: post('/api/menu/edit'),
  getApplicationList: post<InWorkspace & { is_hidden?: 0 | 1 }, ApplicationList>('/api/menu/list'),
  menuSet: post<InWorkspace & { menu_id: Id; type: Id }>('/api/menu/menu_set'),
}
