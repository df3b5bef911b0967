import type { Id } from '../reply'

export interface City {
  adcode: string
  name: string
}

export interface Province extends City {
  city_list: City[]
}

/** A device on which the user has signed in. */
export interface LoginDevice {
  id: Id
  equipment: string
  type: string
  /** When it was last in use. */
  time_str: string
  /** 1 for the one that asks. */
  is_online: number
}

/** The newest sign-in of the user's PC client. */
export interface PcSession {
  equipment: string
  type: string
  serial: string
  login_time_str: string
  /** How the user signed in: 1 by code, 2 by password, 3 by scanning, 4 with WeChat. */
  extend: number
}

/** Money that came in for invitations. */
export interface IncomeRow {
  createtime_str: string
  type_ch: string
  money_str: string
}

export interface WithdrawalRow {
  type_ch: string
  createtime_str: string
  money: string
  /** 1 paid, 2 in review, 3 refused. */
  status: number
  status_str: string
}

export interface Withdrawal {
  /** 1 to WeChat, 2 to Alipay. */
  type: 1 | 2
  money: string
  /** The Alipay account; empty for WeChat. */
  account: string
  realname: string
  password: string
}

/** Somebody who has registered on the user's invitation, with the red packet for it. */
export interface InvitationRow {
  id: Id
  createtime_str: string
  info: string
  /** 1 once the packet may be opened. */
  status: number
  status_str: string
  /** 1 once it has been. */
  type: number
  money: string
}

/** The user's share of an order by somebody he has invited. */
export interface CommissionRow {
  createtime_str: string
  info: string
  order_sn: string
  money: string
}

export interface InviteStatistics {
  invite_count: string
  invite_sum: string
  order_count: string
  order_sum: string
}

export interface ReleaseNote {
  id: Id
  /** The version. */
  title: string
  createtime: string
}

export interface HelpArticle {
  id: Id
  title: string
}

export interface HelpCategory {
  id: Id
  name: string
  /** The address of its picture. */
  icon: string
  list: HelpArticle[]
}
