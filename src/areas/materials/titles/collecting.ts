/*
 * Describes the records of issued material in two books that differ only in their card. Both cards
 * come from issueCard, and the fee on them is worked out by totalFee, as is the price1 column of
 * the form.
 */
import { yuan } from '@/app/format/money'
import { isSettled } from '@/service/issueState'
import type { FormRecord } from '@/service/types/formRecord'
import { readFields, rowsIn, type FieldReader } from '../../forms/readFields'
import { lastChange, type RecordBook, type RecordCardContent } from '../../records/recordBook'
import { totalFee } from '../issues/issue'
import { itemText } from '../itemText'

/**
 * The handler is the caption of a row and also, beside 领用人, a title under which the row's value is
 * looked up.
 */
function issueCard(field: FieldReader, record: FormRecord, handler: string): RecordCardContent {
  const items = rowsIn(field, '物资')
  return {
    title: `【${field('领用方')}】的领用方`,
    rows: [
      ['物资信息', `${items.length}条`],
      ['物资名称', itemText(items, '领用数量')],
      [handler, [field(['领用人', handler]), field('领用日期')].filter(Boolean).join(', ')],
      lastChange(record.last_username, record),
    ],
    amount: { text: yuan(totalFee(field)), color: isSettled(record) ? '#155ddd' : '#ff1d1d' },
    query: { settle: 0 },
  }
}

export const book: RecordBook = {
  title: '领用',
  picture: '/static/image/workbench/jygh.png',
  search: 'text',
  query: { pagesize: 10_000 },
  card: (field, record) => issueCard(field, record, '领用方经手人'),
  form: { columns: { price1: (fields) => totalFee(readFields(fields)) }, onePerson: true, rowName: '物资' },
}

/** As the list of settled issues shows them. */
export const settledBook: RecordBook = {
  ...book,
  // Has to follow the spread, or the card of the first book would replace it.
  card: (field, record) => issueCard(field, record, '领用人'),
}
