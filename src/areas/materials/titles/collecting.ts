import { yuan } from '@/app/format/money'
import { sum } from '../../forms/columnReaders'
import { rowsIn } from '../../records/fields/readFields'
import { lastChange, type RecordBook } from '../../records/recordBook'
import { totalFee } from '../issues/issue'
import { itemText } from '../itemText'

export const book: RecordBook = {
  title: '领用',
  picture: 'jygh.png',
  search: 'text',
  query: { pagesize: 10_000 },
  card(field, record) {
    const items = rowsIn(field, '物资')
    const isSettled = record.check_status === 1
    return {
      title: `【${field('领用方')}】的领用方`,
      rows: [
        ['物资信息', `${items.length}条`],
        ['物资名称', itemText(items, '名称/规格', '领用数量', 'form_unit')],
        ['领用方经手人', `${field(['领用人', '领用方经手人'])}, ${field('领用日期')}`],
        lastChange(record.last_username, record),
      ],
      amount: { text: yuan(totalFee(field)), color: isSettled ? '#155ddd' : '#ff1d1d' },
      query: { settle: 0 },
    }
  },
  form: { columns: { price1: sum('物资', '待结费用') }, onePerson: true, rowName: '物资' },
}
