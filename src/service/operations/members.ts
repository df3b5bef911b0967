import type { PagedList } from '../reply'
import type { MemberId, ProjectMemberId } from '../types/personIds'
import type { InCompany, InProject, InWorkspace, WantedPage } from '../types/place'
import type { DepartmentRecord, ExternalContactRecord, MemberCard, MemberRecord, ProjectMemberCard, ProjectMemberRecord } from '../types/member'
import { post } from './operation'

type Search = WantedPage & { keyword?: string }

/** Members, departments, groups and external contacts. */
export const members = {
  addDepartment: post('/api/company/addCompanyDepartment'),
  addCompanyMember: post('/api/company/addCompanyMember'),
  addDepartmentMember: post('/api/company/addDepartmentMember'),
  addProjectMember: post('/api/company/addProjectMember'),
  getUnallocatedMember: post('/api/company/allocationList'),
  delCompanyMember: post('/api/company/delCompnayMember'),
  delProjectMember: post('/api/company/delCompnayMember'),
  delDepartment: post('/api/company/delDepartment'),
  getDepartment: post<InCompany & WantedPage & { department_name?: string }, PagedList<DepartmentRecord>>('/api/company/departmentList'),
  editCompanyMemberInfo: post('/api/company/editCompanyMemberInfo'),
  addReportPerson: post<InWorkspace & Search, PagedList<MemberRecord>>('/api/company/getCompanyMember'),
  getCMember: post<InWorkspace & Search, PagedList<MemberRecord>>('/api/company/getCompanyMember'),
  getDepartmentDetail: post('/api/company/getDepartmentMemberList'),
  getMemberInfo: post<InCompany & { member_id: MemberId }, MemberCard>('/api/company/getMemberInfo'),
  getMemberList: post<InProject & Search, PagedList<ProjectMemberRecord>>('/api/company/getProjectMember'),
  removeProjectMember: post('/api/company/remvoeProjectMember'),
  searchMember: post('/api/company/searchUser'),
  searchUser: post('/api/company/searchUser'),
  userSupilerAdmin: post('/api/company/userSupilerAdmin'),
  getCompanyMemberList: post('/api/auth/getCompanyMemberList'),
  getProjectMemberList: post<InProject & Search, PagedList<ProjectMemberRecord>>('/api/auth/getProjectMemberList'),
  departmentList: post<InCompany & WantedPage & { department_name?: string }, PagedList<DepartmentRecord>>('/api/company/departmentList'),
  getCompanyMember: post<InWorkspace & Search, PagedList<MemberRecord>>('/api/company/getCompanyMember'),
  getProjectMember: post<InProject & Search, PagedList<ProjectMemberRecord>>('/api/company/getProjectMember'),
  addExternalMember: post('/api/project/addExternalMember'),
  addGroupMember: post('/api/project/addGroupUser'),
  createGroup: post('/api/project/createExternalGroup'),
  createProjectGroup: post('/api/project/createProjectGroup'),
  delGroup: post('/api/project/delExternalGroup'),
  delProjectGroup: post('/api/project/delProjectGroup'),
  editProjectMember: post('/api/project/editProjectMember'),
  getUnallocatedContact: post('/api/project/getExternalGrouMpemberList'),
  getOtherGroupList: post('/api/project/getExternalGroupList'),
  getExternalMemberList: post<InProject & Search, PagedList<ExternalContactRecord>>('/api/project/getExternalMemberList'),
  getGroupDetail: post('/api/project/getPorjectGroupMemberList'),
  getNoGroupMember: post('/api/project/getProAllocationList'),
  getProjectGroup: post('/api/project/getProectGroupList'),
  quitProject: post('/api/project/getProjectMemberId'),
  getProjectMemberInfo: post<InProject & { project_member_id: ProjectMemberId }, ProjectMemberCard>('/api/project/getProjectMemberInfo'),
  dragExternalGroup: post('/api/project/saveExternalSort'),
}
