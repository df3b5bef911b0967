/*
 * Describes the title 保证金/押金: its card mixes form fields with record columns, and its form fills
 * those columns. The amount goes into ext3, from which the card reads it back as money.
 */
import { yuan } from '@/app/format/money'
import { day, text } from '../../forms/columnReaders'
import { lastChange, type RecordBook } from '../../records/recordBook'

export const book: RecordBook = {
  title: '保证金/押金',
  card: (field, record) => ({
    title: field('描述'),
    badge: Number(record.aaa) === 1 ? { text: '已超期', color: 'red' } : undefined,
    rows: [
      ['经办人', field('经办人')],
      ['缴交日期', field('缴交日期', '--') || '-'],
      ['应结退日期', field('应结退日期', '--') || '-'],
      lastChange(record.last_username, record),
    ],
    amount: { text: yuan(record.ext3), color: 'var(--danger)' },
  }),
  form: { columns: { ext2: day('应结退日期'), ext3: text('缴交金额'), ext4: day('缴交日期') } },
}
