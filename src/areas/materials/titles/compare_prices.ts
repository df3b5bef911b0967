/*
 * Describes the form 询价比价 and lists four further titles with it.
 */
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '询价比价',
  also: ['材料询价', '专业分包询价', '劳务分包询价', '其他询价'],
  form: { links: ['量价对比'] },
}
