/*
 * Describes construction plans by name, date and remark, with the date looked up by a numeric key.
 */
import { filled, lastChange, type RecordBook, type RowLook } from '../recordBook'

const DATE = '1733820887716'
const red: RowLook = { color: 'var(--danger)' }

export const book: RecordBook = {
  title: '施工方案',
  search: 'text',
  card: (field, record) => ({
    title: field('方案名称'),
    rows: [...filled(['日期', field(DATE), red]), lastChange(record.last_username, record)],
  }),
  // Without a date field there is no row; an empty one reads "日期：--".
  detail: (field) => ({
    title: field('方案名称', '--'),
    rows: field.find(DATE) && [['', `日期：${field(DATE, '--')}`, red]],
    blocks: [{ title: '备注', text: field('备注', '--') }],
  }),
}
