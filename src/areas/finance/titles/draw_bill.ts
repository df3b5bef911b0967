import { day } from '../../forms/columnReaders'
import { invoiceAmounts, taxOf } from '../invoices/invoiceForm'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '开发票',
  form: {
    next: 'pages/project/settlement/draw_bill/index',
    follow: taxOf,
    columns: { ...invoiceAmounts, ext4: day('开票日期') },
  },
}
