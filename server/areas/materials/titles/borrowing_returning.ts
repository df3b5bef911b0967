/*
 * Defines form 56 for loans and ties it to the stock code: the hooks hand the fields, or the
 * record's id, to the loan helpers, and `followRecord` runs after a change. The sample writes 22
 * loans and brings the first eight back.
 */
import { day, nth, seconds } from '../../../sample/writer'
import { area, attachments, date, must, number, picked, rows, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { bringBack, itemsFrom, receivers } from '../sampleIssues'
import { followRecord } from '../stock/book'
import { forgetReturns, requireNoReturns } from '../stock/loans'

export const loans = template(
  56,
  '借用/归还',
  [
    text('借用方', must),
    text('借用人'),
    text('联系电话'),
    date('借出日期', must),
    date('计划归还'),
    rows('物资', '添加物资', [picked('名称/规格', must), number('借出数量', must)]),
    area('备注'),
    attachments(),
  ],
  {
    naming: ['借用方', '借出日期'],
    own: ['check_status'],
    complete: (_, fields) => forgetReturns(fields),
    // Judges by the database and the record's id, not by the fields that were sent.
    check: (_, { db, id }) => requireNoReturns(db, id),
    afterChange: followRecord,
    sample(writer) {
      // Loan 0 runs from day 95 to day 110, and each next one is a day longer.
      for (let number = 0; number < 22; number++) {
        const date = day(95 + number * 9)
        const due = day(110 + number * 10)
        const isBack = number < 8
        const values = {
          借用方: nth(receivers, number),
          借用人: '赵大勇',
          联系电话: '13900002000',
          借出日期: date,
          计划归还: due,
          物资: itemsFrom(writer, number, '借出数量'),
        }
        const { id } = writer.add('借用/归还', date, values, {
          ext2: seconds(date),
          ext3: seconds(due),
          check_status: Number(isBack),
        })
        // Needs the id that `writer.add` has just returned.
        if (isBack) bringBack(writer.db, id, seconds(due))
      }
    },
  },
)
