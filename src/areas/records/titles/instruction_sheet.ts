/*
 * Describes instruction sheets; the form writes their day to `ext3`, by which two of the four
 * orders sort.
 */
import { day } from '../../forms/columnReaders'
import { filled, lastChange, order, type RecordBook } from '../recordBook'

export const book: RecordBook = {
  title: '指令单',
  search: [
    order('按编号排序', 'ext4', 'asc'),
    order('按主题排序', 'ext5', 'asc'),
    order('按指令时间排序（正序)', 'ext3', 'asc'),
    order('按指令时间排序（逆序）', 'ext3', 'desc'),
  ],
  // The time row goes through `filled` with its bare value, while the detail page keeps the row
  // and shows "--" for an empty date.
  card: (field, record) => ({
    title: field('编号'),
    rows: [
      ['主题', field('主题')],
      ...filled(['指令时间', field('指令日期')]),
      lastChange(record.username, record),
    ],
  }),
  detail: (field) => ({
    title: field('主题'),
    rows: [
      ['指令日期', field('指令日期', '--')],
      ['编号', field('编号', '--')],
    ],
    blocks: [{ title: '详情', text: field('详情') }],
  }),
  links: 'all',
  form: {
    back: 1,
    columns: { ext3: day('指令日期') },
    links: ['设计变更单', '联系单'],
  },
}
