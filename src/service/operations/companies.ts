import type { Params } from '../httpClient'
import type { Id, PagedList } from '../reply'
import type { ApplicantRow, CompanyOption, CompanyRecord, FoundCompany, JoinApplicationRow, JoinedCompanyRow } from '../types/company'
import type { CompanyProjectRow, CreatedProject, ProjectRecord } from '../types/project'
import type { HomePosition, MemberIdentity, ProjectEntry } from '../types/session'
import { post } from './operation'

/** Companies and project departments: founding, joining, running, leaving. */
export const companies = {
  applayJoinCompany: post('/api/personal/applayJoinCompany'),
  cancelApply: post('/api/personal/cancelApply'),
  dissolveCompany: post<Params, HomePosition>('/api/personal/dissolveCompany'),
  dissolveProject: post('/api/personal/dissolveProject'),
  exitCompnay: post('/api/personal/exitCompnay'),
  exitDepartment: post('/api/personal/exitProject'),
  getApplyInfoList: post<Params, PagedList<JoinApplicationRow>>('/api/personal/getApplyInfoList'),
  getJoinCompanyList: post<Params, PagedList<JoinedCompanyRow>>('/api/personal/getJoinCompanyList'),
  getHomeProjectList: post<Params, { project_list: ProjectEntry[] }>('/api/personal/joinCompanyDetail'),
  joinCompanyDetail: post<Params, { project_list: ProjectEntry[] }>('/api/personal/joinCompanyDetail'),
  searchCompany: post<Params, FoundCompany>('/api/personal/searchCompany'),
  getCompanyList: post<Params, CompanyOption[]>('/api/order/getCompanyList'),
  agreeCompanyapply: post('/api/company/agreeApply'),
  getCompanyapplyRecord: post<Params, PagedList<ApplicantRow>>('/api/company/applyRecord'),
  createCompany: post<Params, { company_id: Id }>('/api/company/createCompany'),
  createProject: post<Params, CreatedProject>('/api/company/CreateProject'),
  getMemberUse: post<Params, MemberIdentity>('/api/company/getCompanySuperInfo'),
  getAllProjectList: post<Params, PagedList<CompanyProjectRow>>('/api/company/getProjectList'),
  editCompanyInfo: post('/api/auth/company_edit'),
  getCompanyInfo: post<Params, CompanyRecord>('/api/auth/company_info'),
  setCompanyAdmin: post('/api/auth/edit_admin'),
  transferCompanyAdmin: post('/api/auth/edit_super_admin'),
  setAdmin: post('/api/auth/editProjectAdmin'),
  getProjectList: post('/api/auth/getProjectList'),
  changeProjectInfo: post('/api/project/changeProjectInfo'),
  checkPassword: post('/api/project/checkpassword'),
  delProjectAdmin: post('/api/project/delProjectAdmin'),
  getProjectDetail: post<Params, ProjectRecord>('/api/project/getProjectDetail'),
}
