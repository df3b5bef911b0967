import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '借用/归还',
  form: {
    onePerson: true,
    rowName: '物资',
    hints: { 计划归还: () => '选择计划归还日期后，到期前讲会被标记' },
  },
}
