import type { CascadeEntry } from './formField'

/** A category, an account or a party of invoices, as its project department keeps it. */
export interface FinanceChoice extends CascadeEntry {
  /** Of categories: 0 income, 1 expense. Of parties: 1 issuer, 0 recipient. */
  type?: number
  /** The big category; 0 at the top. */
  p_id: number
  /** How many records name it. */
  count: number
  children: FinanceChoice[]
}

/** What a project department has taken or spent in one category. */
export interface CategoryTotal {
  /** The category's name; "未分类" for the entries without one. */
  data_key: string
  count: number
  /** Its share, such as "12.50%". */
  rate: string
  /** The number of entries. */
  num: number
  /** The category's id; -1 for the entries without one. */
  data_type: number
}

export interface CategoryTotals {
  /** All income, and all expenses. */
  count_0: number
  count_1: number
  list: CategoryTotal[]
}

/** A big category with the totals of its small ones. */
export interface SmallCategoryTotals {
  id: number
  child: {
    data_key2: string
    count: number
    rate: string
    num: number
    /** Empty for the entries without a small category. */
    data_type2: number | ''
  }[]
}

export interface VisaTotal {
  data_key: string
  count: number
  /** The number of sheets. */
  num: number
  /** Its share of all sheets, in percent. */
  rate: number
}

export interface InvoiceTotals {
  /** All invoices together. */
  count: number
  /** Received ones by their issuers, issued ones by their dates, which give no number. */
  list: { data_key: string; count: number; num: number | '' }[]
}

/** What came back of a deposit, or was set off. */
export interface DepositReturn {
  id: number
  /** 0 退还, 1 冲抵. */
  type: number
  money: string
  remark: string
  time_str: string
  /** Who entered it, and when. */
  username: string
  create_time_str: string
}
