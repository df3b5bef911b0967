import type { Id } from '../reply'
import type { MemberId, UserId } from './personIds'

/** The registration data that a company enters and changes field by field. */
export interface CompanyFields {
  name: string
  short_name: string
  logo_image: string
  tax_no: string
  registered_address: string
  mobile: string
  bank_branch_name: string
  bank_card_no: string
}

export interface CompanyRecord extends CompanyFields {
  id: Id
  /** What others type to find the company. */
  company_code: string
  /** The super administrator's id, name (twice) and picture. */
  super_admin_id: UserId
  super_admin_name: string
  super_user_name: string
  super_avatar: string
  /** The administrators. */
  admin_id: UserId[]
  admin_list: PersonEntry[]
}

export interface PersonEntry {
  id: UserId
  username: string
  avatar: string
}

/** A company in which the user can create a project department. */
export interface CompanyOption {
  company_id: Id
  company_name: string
  logo: string
}

export interface JoinedCompanyRow {
  id: MemberId
  company_id: Id
  name: string
  logo_image: string
  super_admin_name: string
}

export interface FoundCompany {
  company_id: Id
  company_code: string
  /** The super administrator's number. */
  mobile: string
  name: string
  logo_image: string
  super_admin_name: string
}

/** 1 pending, 2 accepted, 3 lapsed, 4 withdrawn. */
export type JoinStatus = 1 | 2 | 3 | 4

/** An application as its sender sees it. */
export interface JoinApplicationRow {
  id: Id
  apply_id: Id
  name: string
  logo_image: string
  super_admin_name: string
  status: JoinStatus
}

/** An application as the company sees it. */
export interface ApplicantRow {
  apply_id: Id
  username: string
  mobile: string
  avatar: string
  status: JoinStatus
}
