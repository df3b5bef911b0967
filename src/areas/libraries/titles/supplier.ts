import { library } from '../library'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '供应商库',
  form: {
    ...library,
    recycled: true,
    // The groups of the supplier.
    columns: {
      ext1: (fields) => {
        const groups = fields.flatMap((field) => (field.type === '组别' && field.option) || [])
        return groups.map((group) => group.id).join(',') || '-1'
      },
    },
    emptyRows: true,
    moreNumbers: true,
  },
}
