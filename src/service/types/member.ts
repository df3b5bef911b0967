import type { Id, PagedList } from '../reply'
import type { BoardGroup } from './board'
import type { MemberId, ProjectMemberId, UserId } from './personIds'

/** 0 none, 1 super administrator, 2 administrator. */
export type RoleCode = 0 | 1 | 2

/** How far a member sees: 0 details, 1 names only, 2 nothing. */
export type AccessLevel = 0 | 1 | 2

/** A member as the company's lists and pickers show it. */
export interface MemberRecord {
  user_id: UserId
  member_id: MemberId
  username: string
  avatar: string
  mobile: string
  job: string
  /** The names of the member's departments. */
  department_list: string[]
  /** The role in the company. */
  c_identity: RoleCode
  /** The role in the project department, or the highest one in any of the company's. */
  p_identity: RoleCode
  /** The roles as texts; empty without one. */
  c_identity_cn: string
  p_identity_cn: string
  /** The highest role as a tag with its colour, where he has one. */
  type_name: string
  color: string
  /** The job and the departments in one line. */
  label: string
  /** Access to the address book, the project teams and the boards. */
  auth: AccessLevel
  project_team_auth: AccessLevel
  board_auth: AccessLevel
  /** What he sees on the boards, for those who may change it. */
  visit_content?: BoardGroup[]
  /** 0 for somebody who was added by number and hasn't signed in yet. */
  is_join: 0 | 1
}

export interface MemberList extends PagedList<MemberRecord> {
  /** The company's project departments, and the applications to join it that wait for an answer. */
  pro_count: number
  applay_count: number
}

/** How far the caller sees in a company. */
export interface OwnAccess {
  auth: AccessLevel
  project_team_auth: AccessLevel
  /** 1 for whoever may answer applications to join. */
  member_auth: 0 | 1
}

export interface GroupEntry {
  group_id: Id
  name: string
}

/** A member of a project department. */
export interface ProjectMemberRecord extends MemberRecord {
  project_member_id: ProjectMemberId
  group_list: GroupEntry[]
  is_super_admin: 0 | 1
  is_admin: 0 | 1
}

/** A member of a project department who is in none of its groups. */
export interface UngroupedMember extends ProjectMemberRecord {
  id: ProjectMemberId
}

/** A member's card. */
export interface MemberCard extends Omit<MemberRecord, 'department_list' | 'label'> {
  email: string
  department_list: { id: Id; name: string }[]
  group_list: GroupEntry[]
  /** The project departments that the member has joined. */
  project_list: MemberProject[]
}

/** The card of a project department's member. */
export interface ProjectMemberCard extends MemberCard {
  id: ProjectMemberId
}

export interface MemberProject {
  project_id: Id
  project_member_id: ProjectMemberId
  project_name: string
  logo: string
  /** The project department's super administrator. */
  username: string
  super_admin_id: UserId
}

/** Whose number was asked for. */
export interface FoundUser {
  is_register: 0 | 1
  is_company: 0 | 1
  is_project: 0 | 1
  /** Empty where nobody has registered with the number. */
  info: FoundPerson | ''
}

export interface FoundPerson {
  user_id: UserId
  username: string
  avatar: string
  mobile: string
  /** 0 for somebody outside the company. */
  member_id: MemberId
  project_list: Pick<MemberProject, 'project_id' | 'project_member_id'>[]
}

/** `type` 0 adds to the company and its departments, 1 also to a project department and its groups. */
export interface NewMember {
  type: 0 | 1
  mobile: string
  username: string
  job: string
  department_id?: string
  group_id?: string
}

/** Somebody who has just been added; with a `project_member_id` where it was to a project department. */
export interface AddedMember extends MemberRecord {
  project_member_id?: ProjectMemberId
  group_list: GroupEntry[]
}

export interface DepartmentRecord {
  id: Id
  company_id: Id
  name: string
  /** How many members it has, as a number and in words. */
  num: number
  label: string
  updatetime: number
}

/** A group inside a project department. */
export interface ProjectGroupRecord extends GroupEntry {
  num: number
  updatetime: number
}
