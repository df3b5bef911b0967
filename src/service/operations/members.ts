/*
 * Builds a table of request descriptions for company members, departments, project groups and
 * external contacts; nothing is sent when it loads. Each entry pairs a path with a builder from
 * `operation`, and each goes out as POST. The builder decides what a caller must add to its own
 * parameters: `replace` asks for `updatetime`, `replaceValue` for `before`, `replaceSet` for
 * `added` and `removed`. The two member edits join `replaceSet` with `FromValue`, so they need all
 * three of `before`, `added` and `removed`. Several names share one path and differ in `withToken`
 * or in their types, so a changed path must be changed under each of its names.
 */
import type { Id, PagedList } from '../reply'
import type { ExternalContactGroup, ExternalContactRecord, ContactFields } from '../types/externalContact'
import type { AddedMember, DepartmentRecord, FoundUser, MemberCard, MemberList, MemberRecord, NewMember, OwnAccess, ProjectGroupRecord, ProjectMemberCard, ProjectMemberRecord, UngroupedMember } from '../types/member'
import type { MemberId, ProjectMemberId } from '../types/personIds'
import type { InCompany, InProject, InWorkspace, Search, SizedPage, WantedPage } from '../types/place'
import { create, post, replace, replaceSet, replaceValue, withToken, type FromValue, type LetIn } from './operation'

// Several ids travel in one text, joined by commas.

type DepartmentSearch = InCompany & WantedPage & { department_name?: string }

/** The address book itself asks with `cate` 1; pickers, which are for every member, go without. */
type MemberSearch = InWorkspace & Search & SizedPage & { cate?: 1; type?: 1 }

/**
 * One page of a search inside a single project department; a caller has to satisfy all three parts
 * at once. `getMemberList`, `getProjectMemberList` and `getProjectGroup` take it as it stands,
 * `getProjectMember` and `getOtherGroupList` add a `type`, and `ContactSearch` builds on it for
 * the contacts. A required field added here is therefore demanded from the callers of all of them.
 * `getGroupDetail` and `getNoGroupMember` combine `InProject` and `SizedPage` themselves, without
 * `Search`, and `getExternalMemberList` pages by `WantedPage`, so a change here doesn't reach
 * those three.
 */
type TeamSearch = InProject & Search & SizedPage

/**
 * Finds a user by phone number, for `searchMember` and `searchUser`. Both post to the same path
 * and expect a `FoundUser`; the one difference is that `searchUser` goes through `withToken`,
 * which sets `sendsToken`, so the two can't simply be swapped. `mobile` is text, which keeps a
 * leading zero or plus sign that a number would lose. `type` may be left out, and the compiler
 * accepts no value but 1 or 2 for it. That holds at compile time alone: these types leave no check
 * behind in the running app.
 */
type NumberSearch = InWorkspace & { mobile: string; type?: 1 | 2 }

/** `type` 1 changes the departments alone, 2 the job alone; without it both are replaced. */
type MemberChange = InWorkspace & { member_id: MemberId; type?: 1 | 2; department_id?: string; job?: string }

/** With `cate` 2 the contacts of a kind that are in no group, or not in this one; without it the group's members. */
type ContactSearch = TeamSearch & { type: number; group_id?: Id; cate?: 2 }

/** Members, departments, groups and external contacts. An empty id creates a department, a group or a contact. */
export const members = {
  addDepartment: withToken(replaceValue<InCompany & { name: string; department_id: Id }, { id: Id }>('/api/company/addCompanyDepartment')),
  addCompanyMember: withToken(create<InWorkspace & NewMember, AddedMember>('/api/company/addCompanyMember')),
  addDepartmentMember: post<InCompany & { department_id: Id; member_ids: string; type: 1 }, LetIn>('/api/company/addDepartmentMember'),
  addProjectMember: post<InProject & { member_ids: string }, LetIn>('/api/company/addProjectMember'),
  getUnallocatedMember: withToken(post<InWorkspace & SizedPage, PagedList<MemberRecord>>('/api/company/allocationList')),
  delCompanyMember: post<InCompany & { member_id: MemberId }>('/api/company/delCompnayMember'),
  delProjectMember: post<InCompany & { member_id: MemberId }>('/api/company/delCompnayMember'),
  delDepartment: replace<InCompany & { department_id: Id }>('/api/company/delDepartment'),
  getDepartment: withToken(post<DepartmentSearch & SizedPage, PagedList<DepartmentRecord>>('/api/company/departmentList')),
  editCompanyMemberInfo: replaceSet<MemberChange & FromValue>('/api/company/editCompanyMemberInfo'),
  addReportPerson: post<MemberSearch, MemberList>('/api/company/getCompanyMember'),
  getCMember: withToken(post<MemberSearch, MemberList>('/api/company/getCompanyMember')),
  getDepartmentDetail: post<InCompany & { department_id: Id }, MemberRecord[]>('/api/company/getDepartmentMemberList'),
  getMemberInfo: post<InCompany & { member_id: MemberId }, MemberCard>('/api/company/getMemberInfo'),
  getMemberList: withToken(post<TeamSearch, PagedList<ProjectMemberRecord>>('/api/company/getProjectMember')),
  removeProjectMember: post<InProject & { project_member_id: ProjectMemberId }>('/api/company/remvoeProjectMember'),
  searchMember: post<NumberSearch, FoundUser>('/api/company/searchUser'),
  searchUser: withToken(post<NumberSearch, FoundUser>('/api/company/searchUser')),
  userSupilerAdmin: post<InWorkspace, OwnAccess>('/api/company/userSupilerAdmin'),
  getCompanyMemberList: post('/api/auth/getCompanyMemberList'),
  getProjectMemberList: withToken(post<TeamSearch, PagedList<ProjectMemberRecord>>('/api/auth/getProjectMemberList')),
  departmentList: post<DepartmentSearch & SizedPage, PagedList<DepartmentRecord>>('/api/company/departmentList'),
  getCompanyMember: post<MemberSearch, MemberList>('/api/company/getCompanyMember'),
  getProjectMember: post<TeamSearch & { type?: 1 }, PagedList<ProjectMemberRecord>>('/api/company/getProjectMember'),
  addExternalMember: replace<InProject & ContactFields & { type: number; external_id: Id; group_ids: string }, { id: Id }>('/api/project/addExternalMember'),
  addGroupMember: post<InProject & { group_id: Id; user_ids: string }, LetIn>('/api/project/addGroupUser'),
  createGroup: replace<InProject & { type: number; group_id: Id; name: string; note: string; external_ids: string }, { id: Id }>('/api/project/createExternalGroup'),
  createProjectGroup: replaceValue<InProject & { name: string; group_id: Id }, { id: Id }>('/api/project/createProjectGroup'),
  delGroup: replace<InProject & { group_id: Id }>('/api/project/delExternalGroup'),
  delProjectGroup: replace<InProject & { group_id: Id }>('/api/project/delProjectGroup'),
  editProjectMember: replaceSet<InProject & FromValue & { project_member_id: ProjectMemberId; group_ids: string; job: string }>('/api/project/editProjectMember'),
  getUnallocatedContact: post<ContactSearch, PagedList<ExternalContactRecord>>('/api/project/getExternalGrouMpemberList'),
  getOtherGroupList: post<TeamSearch & { type: number }, PagedList<ExternalContactGroup>>('/api/project/getExternalGroupList'),
  getExternalMemberList: post<InProject & Search & WantedPage & { external_id?: Id }, PagedList<ExternalContactRecord>>('/api/project/getExternalMemberList'),
  getGroupDetail: post<InProject & SizedPage & { group_id: Id }, PagedList<ProjectMemberRecord>>('/api/project/getPorjectGroupMemberList'),
  getNoGroupMember: post<InProject & SizedPage, PagedList<UngroupedMember>>('/api/project/getProAllocationList'),
  getProjectGroup: post<TeamSearch, PagedList<ProjectGroupRecord>>('/api/project/getProectGroupList'),
  quitProject: post('/api/project/getProjectMemberId'),
  getProjectMemberInfo: post<InProject & { project_member_id: ProjectMemberId }, ProjectMemberCard>('/api/project/getProjectMemberInfo'),
  dragExternalGroup: post<InProject & { type: number; group_id_str: string }>('/api/project/saveExternalSort'),
}
