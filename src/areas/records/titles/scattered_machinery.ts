import { always, day, text } from '../../forms/columnReaders'
import type { FormTitle } from '../../forms/formTitle'

/** The usage records of a register. */
export const book: FormTitle = {
  title: '零星机械-添加使用记录',
  form: {
    ofCompany: true,
    columns: { msg_type: always(4), ext2: text('用时'), ext5: day('使用日期') },
    gaps: ['备注'],
  },
}
