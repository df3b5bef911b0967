import type { Id } from '../reply'
import type { ApprovalControl } from './approvalControl'
import type { ApprovalNode, ApprovalStatus } from './approvalFlow'
import type { UserId } from './personIds'

/** The caller's lists: 0 waiting, 1 decided, 2 copies, 3 applied for. */
export type ApprovalListType = 0 | 1 | 2 | 3

/** An application has two ids, which go together in every call. */
export interface ApplicationIds {
  examine_id: Id
  id: Id
}

/** How a page opens an application: as JSON under the query key `info`. */
export interface ApprovalDetailInfo extends ApplicationIds {
  status?: ApprovalStatus
  /** The applicant. */
  user_id?: UserId
  /** The list from which it is seen. */
  examine_type?: ApprovalListType
  /** Goes back to the page before instead of to the list. */
  goback?: boolean
}

export interface ApprovalListRow extends ApplicationIds {
  status: ApprovalStatus
  user_id: UserId
  username: string
  template_id: Id
  template_name: string
  company_id: Id
  company_name: string
  project_id: Id
  /** Empty for an application of the headquarters. */
  project_name: string
  /** "刚刚" within the first minute, then YYYY-MM-DD HH:MM. */
  createtime: string
  is_read: 0 | 1
  label_list: ApprovalControl[]
}

export interface ApprovalDetail extends ApplicationIds {
  template_id: Id
  template_name: string
  company_id: Id
  company_name: string
  project_id: Id
  project_name: string
  user_id: UserId
  username: string
  avatar: string
  status: ApprovalStatus
  /** The number by which people speak of it. */
  code: string
  createtime: string
  label_list: ApprovalControl[]
  examine_user_group: ApprovalNode[]
  /** 0 while the caller's decision is due. */
  examine_status: 0 | 1
  /** How many applications wait for the caller, and the ids of those before and after this one; empty at the ends. */
  pending_count: number
  up_id: Id
  up_examine_id: Id
  below_id: Id
  below_examine_id: Id
  is_opinion: 0 | 1
  is_countersign_auth: 0 | 1
}

export interface ApprovalComment {
  username: string
  avatar: string
  /** When it was written. */
  num: string
  remark: string
  /** Stored addresses. */
  file: string[]
}

/** What lists are narrowed by; an empty value doesn't narrow. */
export interface ApplicationFilter {
  company_id?: Id
  project_id?: Id
  type?: ApprovalListType
  /** The date meant by the range: 1 arrival, 2 submission, 3 decision. */
  time_type?: 1 | 2 | 3 | ''
  /** The first day (YYYY-MM-DD), under either name, and the last. */
  createtime?: string
  starttime?: string
  endtime?: string
  status?: ApprovalStatus | ''
  keyword?: string
  /** One, or several joined by commas. */
  template_id?: Id
  applicat_user_id?: UserId
  /** 1 for all applications of a template. */
  is_examine_log?: 1
  /** 1 for the caller's own of a template. */
  is_my_examine?: 1
}
