import { storageGet, storageRemove, storageSet } from '@/platform/storage'
import { $api } from '@/service/api'
import { sameId, type Id, type Reply } from '@/service/reply'
import type { CompanyEntry, HomePosition, ProjectEntry, SessionUser } from '@/service/types/session'
import { $u } from './store'

/**
 * Where the user works: one company, and on it either the company side or one project department.
 * Storage, store and the position that the service records are written here together.
 */

const PROJECT_NAMES = ['cur_project_name', 'cur_project_logo', 'project_department_name']

let recording: Promise<unknown> = Promise.resolve()

export const currentCompanyId = () => storageGet<Id>('company_id')

/** The current project department, or 0 on the company side. */
export const currentProjectId = (): Id => projectOf(storageGet<Id>('project_id'))

/** The two ids that most requests carry. */
export const workspaceIds = () => ({ company_id: currentCompanyId(), project_id: currentProjectId() })

/** Empty, 0 and -1 all mean the company side. */
export function projectOf(id: Id | null | undefined): Id {
  return Number(id) > 0 ? id! : 0
}

type CompanyNames = Pick<CompanyEntry, 'company_id'> & Partial<Pick<CompanyEntry, 'name' | 'logo'>>
type ProjectNames = Pick<ProjectEntry, 'project_id'> &
  Partial<Pick<ProjectEntry, 'project_name' | 'logo' | 'project_department_name'>>

export function setCompany({ company_id, name, logo }: CompanyNames) {
  if (!sameId(company_id, currentCompanyId())) storageRemove('company_name', 'company_logo')
  storageSet('company_id', company_id)
  $u.vuex('company_id', company_id)
  storageSet('company_name', name)
  storageSet('company_logo', logo)
}

export function setProject({ project_id, project_name, logo, project_department_name }: ProjectNames) {
  if (!sameId(projectOf(project_id), currentProjectId())) storageRemove(...PROJECT_NAMES)
  storageSet('project_id', projectOf(project_id))
  $u.vuex('project_id', projectOf(project_id) || '')
  storageSet('cur_project_name', project_name)
  storageSet('cur_project_logo', logo)
  storageSet('project_department_name', project_department_name)
}

/** Makes the company side of a company the user's place, also for the next start of the app. */
export function enterCompany(company: CompanyNames) {
  setCompany(company)
  setProject({ project_id: 0 })
  return recordPosition()
}

export function enterProject(project: ProjectNames, company?: CompanyNames) {
  if (company) setCompany(company)
  setProject(project)
  return recordPosition()
}

export function leaveWorkspace() {
  storageRemove('company_id', 'project_id', 'company_name', 'company_logo', ...PROJECT_NAMES)
  $u.vuex('company_id', '')
  $u.vuex('project_id', '')
}

/** Recordings go out one after another, so that the last one stands. */
function recordPosition(): Promise<Reply> {
  const position = workspaceIds()
  const recorded = recording.then(() => $api.getHomeRecordId(position))
  recording = recorded
  return recorded
}

/** The recorded position; a recording that is still under way finishes first. */
export async function recordedPosition(): Promise<Reply<HomePosition>> {
  await recording
  return $api.getHomeGainId()
}

/** Takes over the recorded ids with the names that the user's own lists give them. */
export function takePosition({ record_cid, record_pid }: HomePosition, user: Partial<SessionUser>) {
  const company = user.company_list?.findLast((entry) => sameId(entry.company_id, record_cid))
  const project = user.project_list?.findLast((entry) => sameId(entry.project_id, record_pid))
  if (Number(record_cid)) setCompany(company ?? { company_id: record_cid })
  setProject(project ?? { project_id: record_pid })
}
