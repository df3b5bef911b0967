import type { Id } from '../reply'
import type { Rights } from './formRecord'
import type { InProject } from './place'
import type { UploadItem } from './uploadItem'

/** A ledger of labour or machinery, as the list shows it. */
export interface LedgerRow {
  id: Id
  title: string
  relate_man: string
  relate_phone: string
  count_price: number
  last_update_time: string
  update_man: string
}

/** A priced type of work or machine. */
export interface WorkTypeRate {
  id: Id
  type_name: string
  remark: string
  /** Yuan for a day (工日, 台班) and for an hour of overtime. */
  work_day: number | string
  work_add: number | string
  /** 1: its lines are priced. */
  status: number
  /** 1: it may be deleted. */
  can_del: number
}

/** One type on one day. */
export interface UseLogItem {
  id: Id
  use_time_id: Id
  use_time: string
  work_type_id: Id
  type_name: string
  num: number | string
  work_day_num: number | string
  work_add_num: number | string
  has_other_price: number | string
  other_price: number | string
  price_count: number | string
  /** The type's present switch and prices. */
  status: number
  work_day: number | string
  work_add: number | string
  desc: string
  /** JSON text of a list of UploadItem. */
  attachment: string
}

export interface UseLogMonth {
  month: string
  total_price: number
  /** 0 when the month holds lines that aren't priced. */
  wjs: number
  items: UseLogItem[]
}

export interface UseTotals {
  work_day_num: number
  work_add_num: number
  count_price: number
}

export interface LedgerDetails extends Rights {
  id: Id
  title: string
  relate_man: string
  relate_phone: string
  /** Names the state from which an edit starts. */
  updatetime: number
  /** The same with all that it holds, which goes with it when it is deleted. */
  whole_updatetime: number
  count: UseTotals
  type_list: WorkTypeRate[]
  group_log: UseLogMonth[]
  /** Not empty while the caller follows the ledger. */
  force_id: Id
}

/** A dated usage record of a ledger. */
export interface UseLog {
  /** The ledger's id. */
  id: Id
  title: string
  use_time: string
  remark: string
  /** JSON text of a list of UploadItem. */
  attachment: string
  /** Names the state from which an edit starts. */
  updatetime: number
  /** 1: the caller may delete it. */
  can_del: number
  count: UseTotals
  type_list: WorkTypeRate[]
  /** The line that was asked for comes first. */
  log_list: UseLogItem[]
}

/** Names the ledger of a type or of a usage record, each kind with its own parameter. */
export interface OfLedger {
  use_work_id?: Id
  machinery_id?: Id
}

export interface WantedLedger extends InProject {
  id: Id
  /** Only the lines of this type. */
  work_type_id?: Id
  /** Only this month's lines: 1, the last one's: 2, the last three months': 3. */
  time_type?: Id
}

export interface WantedUse extends InProject {
  use_time_id: Id
  /** The line that comes first. */
  log_id: Id | undefined
}

export type NewType = OfLedger & InProject & Omit<WorkTypeRate, 'id' | 'can_del'>

export interface SavedLedger extends InProject {
  id?: Id
  title: string
  relate_man: string
  relate_phone: string
  work_type: Partial<WorkTypeRate>[]
}

export interface SavedUse extends OfLedger, InProject {
  id?: Id
  /** The line from which the user came. */
  log_id?: Id
  use_time: string
  remark: string
  attachment: UploadItem[] | string
  use_log: Partial<UseLogItem>[]
}
