/*
 * Describes letters received and sent. The form writes the direction to `check_status`, which the
 * list counts by, and the day to `ext3`, which it sorts by with the latest first.
 */
import { day, text } from '../../forms/columnReaders'
import { lastChange, type RecordBook } from '../recordBook'

const incoming = { text: '收文', color: 'var(--accent)' }
const outgoing = { text: '发文', color: 'var(--waiting)' }

export const book: RecordBook = {
  title: '收发文',
  search: 'text',
  query: {
    ext_select: [{ field: 'ext3', type: 'sort', val: 'desc' }],
    sum_value: 'cost_num',
    count_value: 'check_status',
  },
  card: (field, record) => {
    const badge = field('类型') === '收文' ? incoming : outgoing
    // The column picks which fields are read: 1 leads to 收文编号 and 收文日期, other values to 发文编号 and
    // 发文日期.
    const kind = Number(record.check_status) === 1 ? '收文' : '发文'
    return {
      badge,
      title: field(`${kind}编号`),
      rows: [
        ['主题', field('主题')],
        [`${badge.text}日期`, field(`${kind}日期`, '--')],
        lastChange(record.last_username, record, ','),
      ],
      query: { type: field.find('类型') && (badge === incoming ? '1' : '0') },
    }
  },
  detail: (field) => {
    // The badge's text doubles as the start of the field titles, so changing it would lose the
    // number and date.
    const badge = field('类型') === '发文' ? outgoing : incoming
    return {
      badge,
      title: field(`${badge.text}编号`),
      rows: [
        [`${badge.text}日期`, field(`${badge.text}日期`)],
        ['主题', field('主题')],
      ],
      blocks: [{ title: '描述', text: field('描述') }],
    }
  },
  form: {
    columns: {
      // The card reads this 1 back, so the two must agree.
      check_status: (fields) => (text('类型')(fields) === '收文' ? 1 : 2),
      ext3: day('收文日期', '发文日期'),
    },
  },
}
