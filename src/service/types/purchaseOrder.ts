import type { Id, PagedList } from '../reply'
import type { ApproverType } from './approvalRule'
import type { FormRecord, Rights } from './formRecord'
import type { UserId } from './personIds'
import type { InProject, Search, SizedPage } from './place'

/** 0 bought under a supply contract, 1 without one. */
export type OrderType = 0 | 1

/** orderState.ts names them. */
export type OrderStatus = 0 | 1 | 2 | 3 | 4

/** Of its approval; orderState.ts names them. */
export type OrderCheck = 0 | 1 | 2 | 3

/** What decides on who may do what with an order. */
export interface OrderState {
  status: OrderStatus
  check_status: OrderCheck
  /** Who needs the materials, who buys them, and who had the order approved. */
  create_man_id: UserId
  check_man_id: UserId
  sp_create_man_id: UserId
  /** The caller's own decision that is due; empty when there is none. */
  user_check_id: Id
}

interface OrderHead {
  id: Id
  order_sn: string
  type: OrderType
  status: OrderStatus
  check_status: OrderCheck
  plan_time_str: string
  username: string
  create_man_avatar: string
  /** Who has the order in hand. */
  jbr: string
}

export interface OrderRow extends OrderHead {
  /** Not 0 on one that is pinned. */
  top_time: number
  /** The items in one line. */
  material_str: string
}

export interface PurchaseOrder extends OrderHead, OrderState {
  company_id: Id
  project_id: Id
  remark: string
  contract_id: Id
  /** The supply contract, as lists give it. */
  contract_info?: Pick<FormRecord, 'id' | 'form_id' | 'data_object'>
  material_info: OrderItem[]
  /** JSON texts: the files, and the linked records. */
  attachment: string
  form_object: string
  /** The ids of the linked records, joined by commas. */
  form_ids: string
  mobile: string
  check_man_name: string
  /** 0 while orders aren't approved here. */
  show_zsh: 0 | 1
  examine_user_group: OrderApprovalNode[]
  sp_create_username: string
  sp_create_avatar: string
  sp_create_time_str: string
  force_id: Id
  /** When the order was saved last. */
  updatetime: number
  /** It is kept as a form record: nobody takes, approves or changes it here. */
  isForm?: boolean
}

/** What is asked for. */
export interface WantedItem {
  title: string
  /** The record of the library; the number 0 for something typed in. */
  material_id: Id
  num: Id
  unit: string
  brand: string
  item_remark: string
}

export interface OrderItem extends WantedItem {
  id: Id
  /** What was bought, and at which price; empty until it is. */
  purchase_num: Id
  purchase_price: Id
  /** JSON text of its extras. */
  additional: string
}

export interface OrderApprovalNode {
  name: string
  approver_type: ApproverType
  /** 0 not decided yet, 1 agreed, 2 rejected; as for each of its people. */
  status: 0 | 1 | 2
  examine_user: { avatar: string; username: string; status: 0 | 1 | 2; audit_time: string }[]
}

export interface OrderQuery extends InProject, Search, SizedPage {
  /** 1: those that nobody has taken yet. */
  pending?: Id
  status?: Id
  check_status?: Id
  /** 1: those that have ended. */
  is_history?: Id
  order_key?: string
}

export type OrderList = PagedList<OrderRow> & Rights

export interface SavedOrder extends InProject {
  id?: Id
  type: Id
  contract_id?: Id
  plan_time: string
  remark: string
  /** Items that were there before keep their id. */
  item: (WantedItem & { id?: Id })[]
  attachment: string
  form_object: string
  form_ids: string
}

/** What was bought of one item. */
export interface SavedPurchase extends InProject {
  id: Id
  purchase_num: Id
  purchase_price: Id
  additional: string
}
