/*
 * Describes the form 零星采购 and its three links.
 */
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '零星采购',
  form: { links: ['量价对比', '询价比价', '供应合同'] },
}
