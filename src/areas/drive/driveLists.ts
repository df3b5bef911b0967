import { currentCompanyId } from '@/app/session/workspace'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import type { DriveOrder, DriveQuery } from '@/service/types/drive'
import type { InProject, WantedPage } from '@/service/types/place'

const ALL = 9_999_999

const listAcross = (
  project_id: Id,
  query: Omit<DriveQuery, keyof InProject | keyof WantedPage> & WantedPage,
) => $api.dish_list({ company_id: currentCompanyId(), project_id, page: 1, pagesize: ALL, ...query })

/** The user's spaces in the drive of the company, or in that of a project department. */
export const listSpaces = (project_id: Id, name = '', orderby?: DriveOrder | '') =>
  listAcross(project_id, { types: '0', name, orderby })

/** The folders that he has pinned there. */
export const listPinned = (project_id: Id, name = '') =>
  listAcross(project_id, { types: '1', is_top: 1, name })

/** What he has looked at there, the latest first. */
export const listViewed = (project_id: Id) =>
  listAcross(project_id, { types: '1,2', is_look: 1, pagesize: 200 })
