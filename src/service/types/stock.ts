import type { Id } from '../reply'
import type { FormRecord, Rights } from './formRecord'
import type { InProject } from './place'

/** What the project department has in stock. */
export interface StockList extends Rights {
  list: StockItem[]
}

/** A material in stock; its fields are those of 物料库, as JSON text. */
export interface StockItem extends Pick<FormRecord, 'id' | 'form_id' | 'data_object' | 'updatetime_str'> {
  sum: number
  /** What is out: issued, or lent and not back yet. */
  sum_ck: number
  /** 1 when there is no more than the alarm value. */
  is_yj: number
  log_count: number
  updateBy: string
}

/** What one record has done to an item. */
export interface StockLogEntry {
  id: Id
  form_title: '入库单' | '借用单' | '领用单'
  /** The verb before the quantity. */
  step: string
  num: number
  username: string
  create_time_str: string
  /** The record, its state, and on a receipt the alarm value that it holds. */
  jy_form_data_id: Id
  updatetime: number
  ext4: string
}

export interface StockDetails extends Rights {
  info: StockItem
  log_list: StockLogEntry[]
  form_id: Id
  /** Not empty while the caller follows the item. */
  force_id: Id
}

/** The loans of a project department. */
export interface LoanList extends Rights {
  list: Loan[]
}

export interface Loan extends FormRecord {
  updateBy: string
  /** 1 soon to be given back, 2 overdue. */
  aaa: number
}

/** What comes back of a loan. */
export interface ReturnedItem extends InProject {
  /** The loan, and the item among its materials. */
  jy_form_data_id: Id
  form_data_id: Id
  /** Its place among them: the same material can be lent on two lines. */
  line?: number
  form_id: Id
  num: number | string
  remark: string
  /** The day, in seconds. */
  return_time: number
  /** 3: nothing has come back after all. */
  type?: 3
}
