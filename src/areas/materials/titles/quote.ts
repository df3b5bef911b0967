import { always } from '../../forms/columnReaders'
import type { FormTitle } from '../../forms/formTitle'

/** The quotes for an inquiry, whatever follows in the title. They refer to the inquiry. */
export const book: FormTitle = {
  title: '询价记录',
  form: {
    prepare(fields) {
      const quote = fields.find((field) => field.title === '报价')
      if (quote?.type === '数据源') Object.assign(quote, { type: '输入框', inputWay: 'digit' })
    },
    columns: { msg_type: always('9') },
    finish(fields, { citeId }) {
      const quote = fields.find((field) => field.title === '报价')
      if (quote) Object.assign(quote, { type: '数据源', cite_id: citeId ?? quote.cite_id })
    },
    headings: { 是否含税: '附加信息' },
  },
}
