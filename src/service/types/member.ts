import type { Id } from '../reply'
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
  /** Access to the address book, the project teams and the boards. */
  auth: AccessLevel
  project_team_auth: AccessLevel
  board_auth: AccessLevel
  /** 0 for somebody who was added by number and hasn't signed in yet. */
  is_join: 0 | 1
}

/** A member of a project department. */
export interface ProjectMemberRecord extends MemberRecord {
  project_member_id: ProjectMemberId
  is_super_admin: 0 | 1
  is_admin: 0 | 1
}

/** A member's card. */
export interface MemberCard extends Omit<MemberRecord, 'department_list'> {
  email: string
  department_list: { id: Id; name: string }[]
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

export interface DepartmentRecord {
  id: Id
  company_id: Id
  name: string
  /** How many members it has. */
  num: number
}

/** Somebody outside the company: 1 another party of the construction, 2 a supplier, 3 a crew, 4 others. */
export interface ExternalContactRecord {
  external_id: Id
  type: 1 | 2 | 3 | 4
  username: string
  mobile: string
  email: string
  company_name: string
  job: string
  avatar: string
}
