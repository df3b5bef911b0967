/*
 * Sets up the form for issued invoices, whose tax follows from amount and rate whatever the type,
 * unlike that of received ones.
 */
import { day, text } from '../../forms/columnReaders'
import { invoiceAmounts, taxOf } from '../invoices/invoiceForm'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '开发票',
  form: {
    next: () => ({ route: 'pages/project/settlement/draw_bill/index', query: { title: '开发票' } }),
    follow: taxOf,
    columns: { ...invoiceAmounts, ext3: text('开票方'), ext4: day('开票日期'), ext5: text('收票方') },
  },
}
