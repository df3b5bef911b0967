/*
 * Describes requests for more days of construction, setting the days asked beside the days
 * granted. The number asked is not read from a field of its own but from `visaDateNum` on the end
 * date.
 */
import { text } from '../../forms/columnReaders'
import type { FieldReader } from '../../forms/readFields'
import { lastChange, type RecordBook } from '../recordBook'

/**
 * The detail page looks fields up by title and by these keys together, so a field is found under
 * either name.
 */
const SUBJECT = '1710815859517'
const START = '1710815931978'
const END = '1710815942939'
const GRANTED = '1710815951363'
const REMARK = '1710815989553'

/**
 * Without an end date, or with a count of 0, it reads "-- 日历天".
 */
const daysAsked = (field: FieldReader) =>
  `${field.find<'日期'>(['结束日期', END])?.visaDateNum || '--'} 日历天`

export const book: RecordBook = {
  title: '工期签证',
  search: 'text',
  query: { order_key: 'updatetime', order_val: 'desc' },
  card: (field, record) => ({
    title: field(SUBJECT),
    rows: [
      ['签证天数', daysAsked(field)],
      ['批复天数', field(GRANTED) ? `${field(GRANTED)} 日历天` : '未填写'],
      ['起止日期', `${field('开始日期')} 至 ${field('结束日期')}`],
      lastChange(record.last_username, record, ' '),
    ],
  }),
  detail: (field) => ({
    title: field(['主题', SUBJECT], '--'),
    rows: [
      ['开始日期', field(['开始日期', START], '--')],
      ['结束日期', field(['结束日期', END], '--')],
      ['签证天数', daysAsked(field)],
      field.find(['批复天数', GRANTED])
        ? ['批复天数', `${field(['批复天数', GRANTED], '--')} 日历天`]
        : ['批复天数', '未填写', { color: 'var(--text-quiet)' }],
    ],
    blocks: [{ title: '备注', text: field(['备注', REMARK]) }],
  }),
  form: {
    columns: { cost_num: text('签证天数') },
    hints: {
      // Shows the same count under the end date in the form, but starts from 0 instead of "--".
      结束日期: (field) => `共计：${(field.type === '日期' && field.visaDateNum) || 0} 日历天`,
    },
  },
}
