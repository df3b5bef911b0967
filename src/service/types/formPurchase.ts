import type { Id } from '../reply'

/** What was bought of one item of a purchase that is kept as a form record. All texts are empty at first. */
export interface FormPurchase {
  /** The row of the item. */
  id: Id
  title: string
  num: string
  brand: string
  explain: string
  form_unit: string
  icon: string
  type: string
  /** Every further row is shown. */
  btnsHide: boolean
  /** Which further rows are hidden: 运费, 含税, 品牌, 附加费, 备注, 供应商. */
  showBtns: boolean[]
  form: {
    num: string
    htprice: string
    freight: string
    freightlist: string[]
    /** Where freight isn't included. */
    freightPrice: string
    tax: string
    taxList: string[]
    /** In percent, where tax is included. */
    taxPrice: string
    brand: string
    subjoin: string
    remark: string
    supplier: string
  }
}

export const furtherRows = ['运费', '含税', '品牌', '附加费', '备注', '供应商']
