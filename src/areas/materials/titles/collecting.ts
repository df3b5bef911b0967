import { sum } from '../../forms/columnReaders'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '领用',
  form: { columns: { price1: sum('物资', '待结费用') }, onePerson: true, rowName: '物资' },
}
