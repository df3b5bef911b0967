import { always, day } from '../../forms/columnReaders'
import type { FormTitle } from '../../forms/formTitle'

/** The usage records of a register. */
export const book: FormTitle = {
  title: '零星人工-添加用工记录',
  form: { ofCompany: true, columns: { msg_type: always(4), ext5: day('用工日期') }, gaps: ['备注'] },
}
