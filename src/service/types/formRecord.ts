import type { Id, PagedList } from '../reply'
import type { DepositReturn } from './finance'
import type { FormField } from './formField'
import type { CitingForms } from './linkedForms'
import type { UserId } from './personIds'
import type { InWorkspace, Search, WantedPage } from './place'

/** What the caller may do, as code lists: on the company side and in the project department. */
export interface Rights {
  auth: string
  project_auth: string
}

/** The columns by which lists filter, sort and sum. What each means depends on the form title. */
export interface RecordColumns {
  check_status: number
  check_status2: number
  check_status3: number
  price1: string
  price2: string
  cost_num: string
  /** The records that this one refers to, joined by commas. */
  cite_id: string
  /** The library record that this one belongs to. */
  distinct_val: string
  /** Why a revised drawing was returned. */
  reamrk: string
  ext1: string
  ext2: string
  ext3: string
  ext4: string
  ext5: string
  ext6: string
  search_find1: string
  search_find2: string
  search_find3: string
  search_find4: string
  search_find5: string
}

/** Some of them as they are sent. */
export type SentColumns = Partial<Record<keyof RecordColumns, Id>>

interface RecordBase extends RecordColumns {
  id: Id
  form_id: Id
  form_title: string
  project_id: Id
  project_name: string
  user_id: UserId
  /** The author, and whoever changed the record last. */
  username: string
  last_username: string
  createtime: number
  updatetime: number
  createtime_str: string
  updatetime_str: string
  ext3_str: string
  ext5_str: string
  /** The time of the latest use or change. */
  zhyg_time: string
  /** Who settled the record, and when. */
  check_man: string
  check_man_avatar: string
  check_time: string
  /** On 收支明细: what the service booked the entry for; empty on one that was typed in. */
  sz_source: string
}

/** A record as lists give it. */
export interface FormRecord extends RecordBase {
  /** The fields as JSON text. */
  data_object: string
  /** The texts among them, already read: where records are offered to be linked. */
  new_data_object?: FormField[]
  /** On 发票夹: its special and ordinary invoices, and their sums. */
  group_count_50?: { zhuanyong: number; putong: number }
  group_sum_50?: { price_1: number; price_2: number }
  /** On 保证金/押金: 1 when it is open and past its due date. */
  aaa?: number
  /** On 合同采购 and 零星采购: their items in one line, and whoever took, completed or cancelled them. */
  ddx?: string
  order_receiving_man?: string
  complete_man?: string
  cancel_man?: string
}

/** A record as its detail page gets it. */
export interface FormRecordDetails extends RecordBase, Rights {
  data_object: FormField[]
  /** The application that it belongs to. */
  menu_id: Id
  /** Not empty while the caller follows the record. */
  force_id: Id
  /** Its own folder in the drive, and the size of the files there in KB. */
  dish_id: Id
  size_num: number
  /** Who refers to it. */
  cite_log?: { project_name: string; form_title: string; count: number }[]
  cite_list: CitingForms
  /** On 保证金/押金: what has come back or was set off, and all of it together. */
  settlement_return_log?: DepositReturn[]
  sum_money?: number
}

/** A record in the recycle bin. */
export interface DeletedRecord {
  id: Id
  data_title: string
  form_title: string
  /** How long it stays there, as text. */
  sy_time_str: string
  /** Who created it. */
  username: string
  /** The picture of its application. */
  img: string
}

export interface FormRecordList extends PagedList<FormRecord>, Rights {
  /** The templates of the titles. */
  form_ids: Id[]
  /** Totals over all matching records, when they were asked for. */
  sum_price?: SumByStatus[]
  sum_num?: number
  group_count?: { check_status2: number; count: number }[]
}

export interface SumByStatus {
  check_status?: number
  check_status2?: number
  sum_price_1?: number
  sum_price_2?: number
  sum_sbj?: number
}

/** One entry of a list's filter "ext_select", which travels as JSON text of a list. */
export interface ExtSelectEntry {
  /** A column; for "sort" also an order such as "ext4 asc,ext3 desc". */
  field: string
  type: 'in' | 'find' | 'sort' | 'between' | 'month_date'
  val: string | number
}

/** Which records a list wants. Lists of the company's libraries may leave out where they are. */
export interface RecordQuery extends Partial<InWorkspace>, Search, WantedPage {
  /** One title, or several joined by "|". */
  title: string
  /** These take several values, joined by commas. */
  form_id?: Id
  check_status?: Id
  check_status2?: Id
  check_status3?: Id
  distinct_val?: Id
  cite_id?: Id
  /** A tag. */
  keywords3?: string
  /** 1: only the latest record of each `distinct_val`. */
  is_distinct?: Id
  ext_select?: ExtSelectEntry[]
  order_key?: string
  order_val?: string
  /** 2 from the list of 开发票. */
  status?: Id
  /** Which totals are wanted. */
  group_sum_type?: Id
  sum_value?: string
  count_value?: string
}

/** What a form saves: a new record without an id. */
export interface SavedRecord extends SentColumns, Partial<InWorkspace> {
  id?: Id
  form_id?: Id
  /** The fields, also as JSON text. */
  data_object?: FormField[] | string
  /** The step that a detail page takes. */
  msg_type?: Id
  /** What has changed in the record, for those who are told of it. */
  mag_title?: string
  /** A text to offer again. */
  history_key?: Id
  history_val?: Id
  speed_create?: '1'
}

/** What a change of single columns brings along. */
export interface ColumnsChange {
  /** That of the record as the page has shown it: a step from an older state is refused. */
  updatetime?: number
  /** 1: the user has checked the record. */
  is_check?: Id
  /** 1: book the amount as income, or take it back. */
  add_sz?: Id
  del_sz?: Id
}
