/*
 * Describes acceptance sheets by subject, day and handler. The form writes the day of acceptance
 * to `ext3`, which both orders by time sort on, one for each direction.
 */
import { day } from '../../forms/columnReaders'
import { lastChange, order, type RecordBook } from '../recordBook'

export const book: RecordBook = {
  title: '验收单',
  search: [
    order('按主题排序', 'ext5', 'desc'),
    order('按验收时间排序（正序)', 'ext3', 'asc'),
    order('按验收时间排序（逆序）', 'ext3', 'desc'),
  ],
  card: (field, record) => ({
    title: field('主题'),
    rows: [
      ['验收日期', field('验收日期', '--')],
      ['经办人', field('经办人', '--')],
      lastChange(record.username, record),
    ],
  }),
  detail: (field) => ({
    title: field('主题'),
    rows: [
      ['验收日期', field('验收日期')],
      ['经办人', field('经办人')],
    ],
    blocks: [{ title: '备注', text: field('备注') }],
  }),
  links: 'made',
  form: {
    columns: { ext3: day('验收日期') },
    links: ['设计变更单', '指令单', '联系单'],
  },
}
