import { always, text } from '../../forms/columnReaders'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '供应合同',
  form: {
    required: { 合同价: ({ 合同类型 }) => 合同类型 === '固定总价' },
    columns: {
      msg_type: always(2),
      history_key: always('标签'),
      history_val: (fields) => text('分组')(fields) ?? text('标签')(fields),
    },
    links: ['量价对比', '询价比价'],
    ownSections: true,
    gaps: ['合同编号', '经办人'],
  },
}
