import type { Id } from '../reply'
import type { PersonEntry } from './company'
import type { RoleCode } from './member'
import type { UserId } from './personIds'

/** A company of the user, as the homes list it. */
export interface CompanyEntry {
  company_id: Id
  name: string
  short_name?: string
  logo: string
  super_admin_name?: string
}

/** A project department of the user. */
export interface ProjectEntry {
  project_id: Id
  company_id?: Id
  /** The project department's own name. */
  project_name: string
  /** The name of its construction project. */
  project_department_name?: string
  logo: string
  super_admin_id?: UserId
  super_admin_name?: string
  admin_list?: PersonEntry[]
  /** 0 for the company's super administrator where he enters without belonging to it. */
  is_in?: 0 | 1
  member_count?: number
  task_count?: number
  remind_count?: number
  message_count?: number
}

/** The user's position as the service records it: a `record_pid` above 0 is a project department. */
export interface HomePosition {
  record_cid: Id
  record_pid: Id
}

/** The signed-in user: the answer of the sign-in merged with the profile. */
export interface SessionUser extends HomePosition {
  token: string
  id: UserId
  user_id: UserId
  username: string
  mobile: string
  avatar: string
  exist_company: number | string
  /** Of a sign-in: the first of his companies, or 0. */
  company_id?: Id
  company_list: CompanyEntry[]
  project_list: ProjectEntry[]
  nickname?: string
  email?: string
  headimgurl?: string
  province?: string
  city?: string
  is_bindwx?: number
  /** What invitations have earned: what can be withdrawn, all of it, and what has been paid out. */
  free_balance?: string
  all_balance?: string
  out_balance?: string
}

/** The user's roles. */
export interface MemberIdentity {
  c_identity: RoleCode
  p_identity: RoleCode
  /** 1 for an administrator of the application that was asked about. */
  is_admin_auth: number
  is_super?: number
  user_id?: UserId
}
