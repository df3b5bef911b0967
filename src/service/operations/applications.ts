/*
 * Describes the requests that list applications, add or remove them, and set who may use them and
 * how far. An application goes by `menu_id` where rights are concerned, but editMenu and
 * deleteMenu take an `id`; addApp answers both, so a caller has to keep them apart. Changes of
 * rights and names go through replaceValue, while removals are plain posts.
 */
import type { Id, PagedList } from '../reply'
import type { AnsweredApplications, ApplicationMember, ApplicationQuery, DriveLevel } from '../types/application'
import type { BoardGroup } from '../types/board'
import type { AccessLevel } from '../types/member'
import type { UserId } from '../types/personIds'
import type { InCompany, InProject, InWorkspace, Search, SizedPage } from '../types/place'
import { create, post, replaceValue, withToken, type LetIn } from './operation'

/**
 * Granting, withdrawing and listing members all send the workspace along with the menu.
 */
type OnApplication = InWorkspace & { menu_id: Id }

/** "add" gives several members the application; "edit" replaces their codes; without a type it is their level. */
type GrantChange = OnApplication & {
  user_ids: Id
  is_build: Id
  /**
   * Left out when a member's level is set, so a caller that forgets it asks for a different change
   * without a compile error.
   */
  type?: 'add' | 'edit'
  auth?: string
  project_auth?: string
  build_auth?: DriveLevel
}

/**
 * Level and groups are both required, so a change of one has to carry the other too.
 */
type BoardChange = InCompany & { user_id: UserId; board_auth: AccessLevel; visit_content: BoardGroup[] }

/** Applications and the rights on them. */
export const applications = {
  setPermissions: replaceValue<GrantChange, LetIn | undefined>('/api/auth/company_member_use'),
  delMemberUse: post<OnApplication & { user_id: UserId }>('/api/auth/del_member_use'),
  setApplicationStatus: post<InProject & { menu_id: Id; status: 1 | 2 }>('/api/auth/exit_menu_auth'),
  getApplicationMemberList: withToken(post<OnApplication & Search & SizedPage, PagedList<ApplicationMember>>('/api/auth/member_use_list')),
  project_member_list: post<OnApplication & Search & SizedPage, PagedList<ApplicationMember>>('/api/auth/project_member_list'),
  setItemViewAuth: replaceValue<BoardChange>('/api/auth/update_board_auth'),
  updateCompanyAuth: replaceValue<InWorkspace & { user_id: UserId; auth: AccessLevel }>('/api/auth/update_member_auth'),
  updateTeamAuth: withToken(replaceValue<InCompany & { user_id: UserId; project_team_auth: AccessLevel }>('/api/auth/update_project_team_auth')),
  addApp: create<InWorkspace & { type: 0; title: string; parent_id: Id; is_dish: 1 }, { id: Id; menu_id: Id }>('/api/menu/add'),
  deleteMenu: post<{ id: Id }>('/api/menu/delete'),
  editMenu: replaceValue<{ id: Id; name: string }>('/api/menu/edit'),
  getApplicationList: post<InWorkspace & ApplicationQuery, AnsweredApplications>('/api/menu/list'),
  menuSet: post<InWorkspace & { menu_id: Id; type: Id }>('/api/menu/menu_set'),
}
