import type { FormRecord, Rights } from './formRecord'

/** What the project department has in stock. */
export interface StockList extends Rights {
  list: StockItem[]
}

/** A material in stock; its fields are those of 物料库, as JSON text. */
export interface StockItem extends Pick<FormRecord, 'id' | 'form_id' | 'data_object' | 'updatetime_str'> {
  sum: number
  /** What has been issued. */
  sum_ck: number
  /** 1 when there is no more than the alarm value. */
  is_yj: number
  log_count: number
  updateBy: string
}
