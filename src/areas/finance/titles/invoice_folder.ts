import { text } from '../../forms/columnReaders'
import { FOLDER } from '../invoices/invoiceForm'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '发票夹',
  form: {
    // A new folder is looked for in the list.
    next: ({ id, isNew }) => (isNew ? undefined : { route: FOLDER, query: { id } }),
    columns: { ext4: text('发票夹名称') },
    links: ['供应合同'],
    headings: { 关联供应合同: '创建发票夹后，可添加发票信息' },
  },
}
