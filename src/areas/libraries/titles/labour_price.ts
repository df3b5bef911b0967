import { asText } from '../../forms/fieldValues'
import { library } from '../library'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '劳务单价',
  form: {
    ...library,
    takes: ['distinct_val'],
    prepare(fields, { given }) {
      const feature = fields.find((field) => field.title === '劳务特征')
      if (feature && given.distinct_val) feature.cite_id = String(given.distinct_val)
    },
    fixed: ['劳务特征'],
    units: ({ 计量单位 }) => ({ 单价: 计量单位 ? `元/${asText(计量单位)}` : '' }),
    headings: { 单价: '', 计量单位: '' },
  },
}
