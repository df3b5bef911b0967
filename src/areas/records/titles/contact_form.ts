/*
 * Describes contact sheets, headed by their number in the list and by their subject on the detail
 * page; `ext4` and `ext5` carry the two orders.
 */
import { lastChange, order, type RecordBook } from '../recordBook'

export const book: RecordBook = {
  title: '联系单',
  search: [order('按编号排序', 'ext4', 'asc'), order('按主题排序', 'ext5', 'asc')],
  query: { pagesize: undefined },
  card: (field, record) => ({
    title: field('编号'),
    rows: [['主题', field('主题')], lastChange(record.username, record)],
  }),
  detail: (field) => ({
    title: field('主题'),
    rows: [['编号', field('编号')]],
    blocks: [{ title: '详情', text: field('详情') }],
  }),
  links: 'all',
  form: {
    links: ['设计变更单', '指令单'],
  },
}
