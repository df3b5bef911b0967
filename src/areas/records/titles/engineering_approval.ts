/*
 * Describes payment applications, which are either declared or approved. `isApproved` decides on
 * the band and on whether the approved rows appear, and each amount takes the colour of its
 * state's badge.
 */
import { yuan } from '@/app/format/money'
import { text } from '../../forms/columnReaders'
import type { RecordBadge, RecordBook, RecordRow } from '../recordBook'
import { isApproved } from '@/service/paymentState'

export const declared: RecordBadge = { text: '申报中', color: '#155ddd' }
export const approved: RecordBadge = { text: '已审定', color: '#00c567' }

const amount = (label: string, value: string, { color }: RecordBadge): RecordRow => [
  label,
  yuan(value),
  { color, large: true },
]

export const book: RecordBook = {
  title: '工程款报审',
  query: { group_sum_type: 2, count_value: 'check_status', sum_value: 'cost_num' },
  // The declared amount comes from the form's fields, the approved one from the columns `price2`
  // and `ext1`, with "--" for a missing time.
  card: (field, record) => ({
    band: isApproved(record) ? approved : declared,
    rows: [
      amount('申报金额', field('申报金额'), declared),
      ['申报时间', field('申报时间')],
      ...(isApproved(record)
        ? [amount('审定金额', record.price2, approved), ['审定时间', record.ext1 || '--'] as RecordRow]
        : []),
    ],
    query: { type: record.check_status },
  }),
  form: { columns: { price1: text('申报金额') } },
}
