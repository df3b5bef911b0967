/*
 * Describes the records of lent material, with their card and their form. On the card,
 * check_status decides how far things are returned, and aaa how the return date is marked.
 */
import { day } from '../../forms/columnReaders'
import { lastChange, type RecordBook } from '../../records/recordBook'
import { rowsIn } from '../../forms/readFields'
import { itemText } from '../itemText'
import { dueCode, dueMarks, loanStateOf, loanStates } from '../loans/loan'

export const book: RecordBook = {
  title: '借用/归还',
  card(field, record) {
    const items = rowsIn(field, '物资')
    const { text, color } = loanStates[loanStateOf(record.check_status)]
    // This code picks the mark beside the return date and also goes into the query. An aaa of 1
    // gives 3 (即将超期), 2 gives 2 (已超期), and anything else gives 1 (正常).
    const status = dueCode(record.aaa)
    return {
      title: `【${field('借用方')}】的借用清单`,
      rows: [
        ['物资信息', `${items.length}条`],
        ['物资名称', itemText(items, '借出数量')],
        ['借用日期', field('借出日期') || '-'],
        ['归还日期', field('计划归还') || '-', { badge: dueMarks[status] }],
        lastChange(record.last_username, record),
      ],
      amount: { caption: record.username, text, color },
      query: { status },
    }
  },
  form: {
    onePerson: true,
    rowName: '物资',
    columns: { ext2: day('借出日期'), ext3: day('计划归还') },
    hints: { 计划归还: () => '选择计划归还日期后，到期前讲会被标记' },
  },
}
