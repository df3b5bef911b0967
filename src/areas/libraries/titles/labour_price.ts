/*
 * Lists, shows and prepares prices of labour. The list and the detail page build the amount with
 * the same function, and a card passes on its `distinct_val`, the key that the form also takes to
 * link a new price to its labour feature.
 */
import { asText } from '../../forms/fieldValues'
import { yuan } from '@/app/format/money'
import { lastChange, type RecordBook } from '../../records/recordBook'
import { finds, library, otherInfo } from '../library'
import type { FieldReader } from '../../forms/readFields'

const NAME = '1710322471900'
/**
 * A price that is no number, such as 面议, comes out as "￥0.00元/㎡".
 */
const priceOf = (field: FieldReader) => `${yuan(field('1710322512487'), '￥')}元/${field('1741923493897')}`

export const book: RecordBook = {
  title: '劳务单价',
  ...finds,
  card: (field, record) => ({
    title: field(NAME),
    amount: { text: priceOf(field), color: 'var(--done)' },
    rows: [
      ['', `特征描述: ${field('1741923877080')}`, { short: true }],
      lastChange(record.last_username, record, ' '),
    ],
    query: { distinct_val: record.distinct_val },
  }),
  detail: (field) => ({
    title: field(NAME),
    rows: [['', priceOf(field), { color: 'var(--done)', large: true }]],
    blocks: [
      { title: '特征描述', text: field('1741923877080') },
      { title: '计算规则', text: field('1741923892607') },
      { title: '工作内容', text: field('1741923909471') },
      otherInfo(field),
    ],
  }),
  form: {
    ...library,
    takes: ['distinct_val'],
    // Links the feature only when the form has that field and a `distinct_val` was handed over;
    // otherwise the fields stay as they are.
    prepare(fields, { given }) {
      const feature = fields.find((field) => field.title === '劳务特征')
      if (feature && given.distinct_val) feature.cite_id = String(given.distinct_val)
    },
    fixed: ['劳务特征'],
    // Choosing ㎡ makes the unit of the price "元/㎡"; without a choice it is cleared.
    units: ({ 计量单位 }) => ({ 单价: 计量单位 ? `元/${asText(计量单位)}` : '' }),
    headings: { 单价: '', 计量单位: '' },
  },
}
