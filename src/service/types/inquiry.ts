import type { Id, PagedList } from '../reply'
import type { Rights } from './formRecord'
import type { LinkedFormGroup } from './linkedForms'
import type { InProject } from './place'
import type { UploadItem } from './uploadItem'

/** 1 material, 2 specialist work, 3 labour, 4 something else. */
export type InquiryKind = 1 | 2 | 3 | 4

interface InquiryHead {
  id: Id
  type: InquiryKind
  /** What prices are asked for. */
  content: string
  /** How many quotes there are. */
  count: number
  update_man: string
  update_time_str: string
}

export interface InquiryRow extends InquiryHead {
  form_id: Id
  /** The quote that stands for the inquiry; empty without one. */
  supplier_name: string
  price: string
  unit: string
  /** 1 it is recommended, 2 it is the lowest. */
  price_type: 1 | 2 | 0
}

export interface InquiryList extends PagedList<InquiryRow>, Rights {}

export interface Inquiry extends InquiryHead, Rights {
  desc: string
  /** JSON texts: the files, and the linked records. */
  attachment: string
  form_object: string
  /** Not empty while the caller follows it. */
  force_id: Id
  updatetime: number
}

export interface SavedInquiry extends InProject {
  id?: Id
  type: Id
  content: string
  desc?: string
  /** The ids of the linked records, joined by commas. */
  form_ids: string
  form_object: LinkedFormGroup[] | string
  attachment: UploadItem[] | string
}

export interface Quote {
  id: Id
  object_id: Id
  /** A supplier of the library; empty for a name that was typed in. */
  supplier_id: Id
  supplier_title: string
  price: string
  unit: string
  /** JSON texts: further facts, and the files. */
  additional: string
  log_attachment: string
  is_recommend: 0 | 1
  update_man: string
  update_time_str: string
  updatetime: number
}

export interface SavedQuote
  extends InProject, Pick<Quote, 'object_id' | 'supplier_title' | 'price' | 'unit' | 'additional'> {
  id?: Id
  supplier_id?: Id
  log_attachment: UploadItem[] | string
}
