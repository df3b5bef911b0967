/*
 * Describes the requests by which a company or project department is found, founded, joined,
 * administered, left and dissolved. A caller looks a company up by code and mobile number and
 * applies with the same key; an `apply_id` serves later to cancel the application or to agree to
 * it. Edits of single fields go through replaceValue and appointments of administrators through
 * replaceSet, whereas handing over a company is a plain post with password and code.
 * getHomeProjectList and joinCompanyDetail share one path and differ in that the first also sends
 * a page.
 */
import type { Id, PagedList } from '../reply'
import type { BoardGroup } from '../types/board'
import type { ApplicantRow, CompanyFields, CompanyOption, CompanyRecord, FoundCompany, JoinApplicationRow, JoinedCompanyRow } from '../types/company'
import type { CompanyProjectRow, CompanyTeam, CreatedProject, ProjectRecord } from '../types/project'
import type { HomePosition, MemberIdentity, ProjectEntry } from '../types/session'
import type { UserId } from '../types/personIds'
import type { InCompany, InProject, InWorkspace, Search, SizedPage, WantedPage } from '../types/place'
import { create, post, replaceSet, replaceValue, withToken, type Nothing } from './operation'

/** The caller's project departments, and what he sees on their boards. */
type HomeProjects = { project_list: ProjectEntry[]; visit_content: BoardGroup[] }

/** What somebody has to know to find a company. */
interface CompanyKey {
  /**
   * searchCompany and applayJoinCompany both need the pair; neither field alone satisfies the
   * type.
   */
  company_code: string
  mobile: string
}

/**
 * createProject sends this together with the company in which the department is founded.
 */
interface NewProject {
  project_name: string
  project_department_name: string
  logo?: string
  /**
   * One person is required here, while the administrators below may be left out.
   */
  super_admin_id: UserId
  /** The administrators, joined by commas. */
  admin_id?: UserId
}

/** One field of a record, which the service refuses when it has changed since it was shown as `before`. */
interface OneField<Record> {
  /**
   * `Record` is the type parameter here and hides TypeScript's built-in of that name. With
   * CompanyFields or ProjectRecord in its place, a name that isn't a key of that record doesn't
   * compile.
   */
  name: keyof Record
  /**
   * Text whatever the field, so a caller turns a number into a string first.
   */
  value: string
  /**
   * Optional to the compiler, which therefore doesn't remind a caller who leaves it out.
   */
  before?: string
}

/** Companies and project departments: founding, joining, running, leaving. */
export const companies = {
  applayJoinCompany: post<CompanyKey & Partial<InCompany>>('/api/personal/applayJoinCompany'),
  cancelApply: post<{ apply_id: Id }>('/api/personal/cancelApply'),
  dissolveCompany: withToken(post<InCompany, HomePosition>('/api/personal/dissolveCompany')),
  dissolveProject: withToken(post<InProject>('/api/personal/dissolveProject')),
  exitCompnay: post<InCompany>('/api/personal/exitCompnay'),
  exitDepartment: post<InProject>('/api/personal/exitProject'),
  getApplyInfoList: post<SizedPage, PagedList<JoinApplicationRow>>('/api/personal/getApplyInfoList'),
  getJoinCompanyList: post<SizedPage, PagedList<JoinedCompanyRow>>('/api/personal/getJoinCompanyList'),
  getHomeProjectList: withToken(post<InCompany & WantedPage & { keyword?: string; token?: string }, HomeProjects>('/api/personal/joinCompanyDetail')),
  joinCompanyDetail: withToken(post<InCompany & { keyword?: string }, HomeProjects>('/api/personal/joinCompanyDetail')),
  searchCompany: post<CompanyKey, FoundCompany>('/api/personal/searchCompany'),
  getCompanyList: post<Nothing, CompanyOption[]>('/api/order/getCompanyList'),
  agreeCompanyapply: post<InCompany & { apply_id: Id }>('/api/company/agreeApply'),
  getCompanyapplyRecord: post<InCompany & Search & SizedPage, PagedList<ApplicantRow>>('/api/company/applyRecord'),
  createCompany: create<Partial<CompanyFields> & { name: string }, { id: Id; company_id: Id }>('/api/company/createCompany'),
  createProject: create<InCompany & NewProject, CreatedProject>('/api/company/CreateProject'),
  getMemberUse: withToken(post<InWorkspace & { menu_id?: Id }, MemberIdentity>('/api/company/getCompanySuperInfo')),
  getAllProjectList: withToken(post<InCompany & Search & SizedPage, PagedList<CompanyProjectRow>>('/api/company/getProjectList')),
  editCompanyInfo: withToken(replaceValue<{ id: Id } & OneField<CompanyFields>>('/api/auth/company_edit')),
  getCompanyInfo: withToken(post<{ id: Id }, CompanyRecord>('/api/auth/company_info')),
  setCompanyAdmin: withToken(replaceSet<InWorkspace & { user_id: UserId }>('/api/auth/edit_admin')),
  transferCompanyAdmin: withToken(post<InCompany & { user_id: UserId; password: string; code: string }>('/api/auth/edit_super_admin')),
  setAdmin: withToken(replaceSet<InProject & { user_id: UserId; type: 1 | 2; password?: string; code?: string }>('/api/auth/editProjectAdmin')),
  getProjectList: post<InCompany & SizedPage, PagedList<CompanyTeam>>('/api/auth/getProjectList'),
  changeProjectInfo: withToken(replaceValue<InProject & OneField<ProjectRecord>>('/api/project/changeProjectInfo')),
  checkPassword: withToken(post<{ password: string }>('/api/project/checkpassword')),
  delProjectAdmin: post<InProject & { user_id: UserId }>('/api/project/delProjectAdmin'),
  getProjectDetail: post<InProject, ProjectRecord>('/api/project/getProjectDetail'),
}
