import { reactive, readonly } from 'vue'
import { storageGet, storageRemove, storageSet } from '@/platform/storage'
import { sameId, type Id } from '@/service/reply'
import type { CompanyEntry, HomePosition, ProjectEntry, SessionUser } from '@/service/types/session'
import { forgetPlace, recordPlace } from './recordedPlace'
import { $u, store } from './store'

/**
 * Where the user works: one company, and on it either the company side or one project department.
 * Storage, store and the position that the service records are written here together.
 */

const COMPANY_NAMES = ['company_name', 'company_logo'] as const
const PROJECT_NAMES = ['cur_project_name', 'cur_project_logo', 'project_department_name'] as const

const names = reactive(storedNames())

/** What the current company and project department are called, and their logos; empty when unknown. */
export const workspaceNames = readonly(names)

export const currentCompanyId = () => storageGet<Id>('company_id')

/** The current project department, or 0 on the company side. */
export const currentProjectId = (): Id => projectOf(storageGet<Id>('project_id'))

/** The two ids that most requests carry. */
export const workspaceIds = () => ({ company_id: currentCompanyId(), project_id: currentProjectId() })

/** Empty, 0 and -1 all mean the company side. */
function projectOf(id: Id | null | undefined): Id {
  return Number(id) > 0 ? id! : 0
}

type CompanyNames = Pick<CompanyEntry, 'company_id'> & Partial<Pick<CompanyEntry, 'name' | 'logo'>>
type ProjectNames = Pick<ProjectEntry, 'project_id'> &
  Partial<Pick<ProjectEntry, 'project_name' | 'logo' | 'project_department_name'>>

/** One of the user's companies with its name and logo, as far as they are known. */
export function knownCompany(company_id: Id): CompanyNames {
  return store.vuex_info.company_list?.find((entry) => sameId(entry.company_id, company_id)) ?? { company_id }
}

export function setCompany({ company_id, name, logo }: CompanyNames) {
  if (!sameId(company_id, currentCompanyId())) storageRemove(...COMPANY_NAMES)
  storageSet('company_id', company_id)
  $u.vuex('company_id', company_id)
  storageSet('company_name', name)
  storageSet('company_logo', logo)
  Object.assign(names, storedNames())
}

export function setProject({ project_id, project_name, logo, project_department_name }: ProjectNames) {
  if (!sameId(projectOf(project_id), currentProjectId())) storageRemove(...PROJECT_NAMES)
  storageSet('project_id', projectOf(project_id))
  $u.vuex('project_id', projectOf(project_id) || '')
  storageSet('cur_project_name', project_name)
  storageSet('cur_project_logo', logo)
  storageSet('project_department_name', project_department_name)
  Object.assign(names, storedNames())
}

/** Takes the names that the service gives a project department, unless the user has left it meanwhile. */
export function renameProject(project: ProjectNames) {
  if (sameId(project.project_id, currentProjectId())) setProject(project)
}

/**
 * Makes the company side of a company the user's place, also for the next start of the app. It is recorded as 0,
 * or as -1 when the user hasn't chosen it.
 */
export function enterCompany(company: CompanyNames, companySide: 0 | -1 = 0) {
  setCompany(company)
  setProject({ project_id: companySide })
  return recordPosition(companySide)
}

/** Makes the user's first company his place where none is recorded, or no longer; false when he has no company. */
export function enterFirstCompany({ record_pid }: HomePosition): boolean {
  const company = store.vuex_info.company_list?.[0]
  if (company) void enterCompany(company, Number(record_pid) === -1 ? -1 : 0)
  return !!company
}

export function enterProject(project: ProjectNames, company?: CompanyNames) {
  if (company) setCompany(company)
  setProject(project)
  return recordPosition()
}

export function leaveWorkspace() {
  forgetPlace()
  storageRemove('company_id', 'project_id', ...COMPANY_NAMES, ...PROJECT_NAMES)
  Object.assign(names, storedNames())
  $u.vuex('company_id', '')
  $u.vuex('project_id', '')
}

const recordPosition = (project_id = currentProjectId()) =>
  recordPlace({ company_id: currentCompanyId(), project_id })

/** Takes over the recorded ids with the names that the user's own lists give them. */
export function takePosition({ record_cid, record_pid }: HomePosition, user: Partial<SessionUser>) {
  const company = user.company_list?.findLast((entry) => sameId(entry.company_id, record_cid))
  const project = user.project_list?.findLast((entry) => sameId(entry.project_id, record_pid))
  if (Number(record_cid)) setCompany(company ?? { company_id: record_cid })
  setProject(project ?? { project_id: record_pid })
}

function storedNames() {
  const keys = [...COMPANY_NAMES, ...PROJECT_NAMES]
  return Object.fromEntries(keys.map((key) => [key, storageGet(key)])) as Record<
    (typeof keys)[number],
    string
  >
}
