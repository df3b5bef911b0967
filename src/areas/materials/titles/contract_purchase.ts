/*
 * Describes the form 合同采购 and hands a given purchaseObj on to its contract field.
 */
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '合同采购',
  form: {
    takes: ['purchaseObj'],
    // Without that field or a purchaseObj, nothing changes.
    finish(fields, { given }) {
      const contract = fields.find((field) => field.title === '合同')
      if (contract && given.purchaseObj) Object.assign(contract, { purchaseObj: given.purchaseObj })
    },
    links: ['量价对比', '询价比价'],
  },
}
