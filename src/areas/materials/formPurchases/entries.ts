import type { FormRow } from '@/service/types/formField'
import { furtherRows, type FormPurchase } from '@/service/types/formPurchase'
import { asText } from '../../forms/fieldValues'

/** What is to be entered about one item of a purchase, as long as nothing has been. */
export const newEntry = (row: FormRow): FormPurchase => ({
  id: asText(row.id),
  title: asText(row['名称/规格']),
  num: asText(row.需求数量),
  brand: asText(row.品牌),
  explain: asText(row.其他说明),
  form_unit: asText(row.form_unit),
  icon: Number(row.tag_type) === 2 ? '标准工业品' : '非标/定制品',
  type: '',
  btnsHide: false,
  showBtns: furtherRows.map(() => true),
  form: {
    num: '',
    htprice: '',
    freight: '含运费',
    freightlist: ['含运费', '不含运费'],
    freightPrice: '',
    tax: '含税',
    taxList: ['含税', '不含税'],
    taxPrice: '',
    brand: '',
    subjoin: '',
    remark: '',
    supplier: '',
  },
})

/** Shows a further row, or hides it again with what was typed in it. */
export function showRow(entry: FormPurchase, place: number, isShown: boolean): void {
  entry.showBtns[place] = !isShown
  entry.btnsHide = !entry.showBtns.includes(true)
}
