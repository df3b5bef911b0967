/*
 * Describes the records of leftover material; the card lists the items with what is left of each,
 * and its badge shows how far they are disposed of.
 */
import type { DisposalState } from '@/service/leftoverState'
import { day } from '../../forms/columnReaders'
import { rowsIn } from '../../forms/readFields'
import { lastChange, type RecordBook } from '../../records/recordBook'
import { itemText } from '../itemText'
import { disposalStates } from '../leftovers/leftover'

/**
 * ext3 holds the 统计日期, so among records with equal ext4 the latest date comes first.
 */
export const book: RecordBook = {
  title: '余料信息',
  search: 'text',
  // What still lies there comes first.
  query: { pagesize: 10, ext_select: [{ field: 'ext4 asc,ext3 desc', type: 'sort', val: '' }] },
  card(field, record) {
    // These rows keep their unit under 单位, so itemText is told that name below.
    const items = rowsIn(field, '余料信息')
    return {
      title: `${field('经办人')} ${field('联系电话')}`,
      badge: disposalStates[record.check_status2 as DisposalState],
      rows: [
        ['余料信息', `${items.length}条`],
        ['名称规格', itemText(items, '剩余数量', '单位')],
        ['统计日期', field('统计日期') || '-'],
        lastChange(record.last_username, record),
      ],
    }
  },
  form: { onePerson: true, columns: { ext3: day('统计日期') } },
}
