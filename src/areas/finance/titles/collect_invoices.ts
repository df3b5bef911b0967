/*
 * Sets up the form for received invoices, which may be opened from a folder: that folder then
 * supplies the issuer, is stored by its id in ext1 and is the page that comes next.
 */
import { day, text } from '../../forms/columnReaders'
import { FOLDER, invoiceAmounts, taxOf } from '../invoices/invoiceForm'
import type { FormTitle } from '../../forms/formTitle'

/** The invoices of a folder are issued by the one that the folder is named after. */
export const book: FormTitle = {
  title: '收发票',
  form: {
    takes: ['invoice'],
    picker: 'pages/form/invoice',
    decided: ({ invoice }) => (invoice ? ['开票方'] : []),
    prepare(fields, { given: { invoice } }) {
      if (!invoice) return
      for (const field of fields) {
        if (field.title === '发票夹' || field.title === '开票方')
          Object.assign(field, { value: invoice.name })
      }
    },
    // For other types nothing is returned, so the tax stays as it was entered.
    follow: (values) => (values.发票类型 === '专用发票' ? taxOf(values) : {}),
    columns: {
      ...invoiceAmounts,
      ext1: (_, { given }) => given.invoice?.id,
      ext2: day('开票日期'),
      ext3: text('开票方'),
    },
    // Without a folder id there is no page to name.
    next: ({ columns: { ext1 } }) => (ext1 ? { route: FOLDER, query: { id: ext1 } } : undefined),
    links: ['供应合同'],
    headings: { 关联供应合同: '创建发票夹后，可添加发票信息' },
  },
}
