import { materialUnits } from './materialUnits'
import { always } from './readers'
import type { TitleRules } from './titleRules'

const links = ['量价对比']

/** Inquiries, comparisons of prices, and the quotes for them. */
export const inquiries: Record<string, TitleRules> = {
  '询价比价-单项模式': { back: 2, units: materialUnits },
  '询价比价-批次模式': { back: 2 },

  // Counts for every title that begins so. The quote itself refers to the inquiry.
  询价记录: {
    prepare(fields, { stored }) {
      const quote = fields.find((field) => field.title === '报价')
      if (quote && stored) Object.assign(quote, { type: '输入框', inputWay: 'digit' })
    },
    columns: { msg_type: always('9') },
    finish(fields, { citeId }) {
      const quote = fields.find((field) => field.title === '报价')
      if (quote) Object.assign(quote, { type: '数据源', cite_id: citeId ?? quote.cite_id })
    },
    headings: { 是否含税: '附加信息' },
  },

  询价比价: { links },
  材料询价: { links },
  专业分包询价: { links },
  劳务分包询价: { links },
  其他询价: { links },
}
