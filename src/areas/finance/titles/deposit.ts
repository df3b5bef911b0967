import { day, text } from '../../forms/columnReaders'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '保证金/押金',
  form: { columns: { ext2: day('应结退日期'), ext3: text('缴交金额'), ext4: day('缴交日期') } },
}
