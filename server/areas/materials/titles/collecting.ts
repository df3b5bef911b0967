/*
 * Defines form 57 for issued materials, whose life turns on being settled or not. The fees of the
 * rows are summed into a column, a change of the way of settling is refused, and the log text
 * follows from the state before and after. Booking and stock are left to the imported hooks.
 */
import { sumOfFees } from '../../../../src/service/issueFee'
import { isSettled, SETTLED } from '../../../../src/service/issueState'
import { refuse } from '../../../core/reply'
import { day, nth } from '../../../sample/writer'
import { rowsOf } from '../../forms/fields'
import {
  area,
  attachments,
  date,
  money,
  must,
  number,
  picked,
  rows,
  text,
} from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { itemsFrom, receivers } from '../sampleIssues'
import { bookSettlement, correctIncome } from '../settledIssues'
import { followRecord } from '../stock/book'

export const issues = template(
  57,
  '领用',
  [
    date('领用日期', must),
    text('领用方', must),
    text('领用人'),
    text('联系方式'),
    rows('物资', '添加物资', [picked('名称/规格', must), number('领用数量', must), money('待结费用')]),
    area('备注'),
    attachments(),
  ],
  {
    naming: ['领用方', '领用日期'],
    // Whether it is settled, and in which way.
    own: ['check_status', 'ext6'],
    // A sum of 0 is stored as an empty string, not as '0'.
    complete: (columns, fields) => (columns.price1 = String(sumOfFees(rowsOf(fields, '物资')) || '')),
    // What was booked for one way of settling wouldn't go with another.
    checkTurn(after, before) {
      // Both states must be settled for a refusal, so undoing first and then settling another way
      // passes.
      if (isSettled(before) && isSettled(after) && after.ext6 !== before.ext6)
        refuse('已结算，请先重置收款操作')
    },
    told(after, before) {
      // Comes first, so a change that leaves the record settled gets this text too.
      if (isSettled(after)) return `结算了领用：${after.ext6}`
      return isSettled(before) ? '撤销了领用的结算' : undefined
    },
    follow: bookSettlement,
    afterChange: followRecord,
    afterCorrection: correctIncome,
    sample(writer) {
      for (let number = 0; number < 22; number++) {
        const date = day(95 + number * 9)
        const fee = 150 + number * 35
        const items = itemsFrom(writer, number, '领用数量', { 待结费用: String(fee) })
        const values = { 领用日期: date, 领用方: nth(receivers, number), 领用人: '马德福', 物资: items }
        const settled = number < 9 ? { check_status: SETTLED, ext6: '从工程款中扣除' } : {}
        const { id } = writer.add('领用', date, values, settled)
        // Only the first nine have this key; the others spread an empty object.
        if ('check_status' in settled) writer.check(id)
      }
    },
  },
)
