/*
 * Defines the form for deposits and keeps its amount in step with what has been returned. complete
 * copies the amount from the form into ext3, and check compares that column with the returns
 * recorded for the deposit.
 */
import { day, nth, seconds } from '../../../sample/writer'
import { refuse } from '../../../core/reply'
import { amount } from '../../forms/columns'
import { valueOf } from '../../forms/fields'
import { returnedOf, returnSample, returnsOf } from '../depositReturns'
import { area, attachments, date, money, must, person, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'

const kinds = ['投标保证金', '履约保证金', '农民工工资保证金', '塔吊租赁押金', '临时用电押金', '场地占用押金']

export const deposits = template(
  71,
  '保证金/押金',
  [
    text('描述', must),
    person('经办人'),
    text('联系方式'),
    money('缴交金额', must),
    date('缴交日期', must),
    date('应结退日期'),
    area('备注'),
    attachments(),
  ],
  {
    naming: ['描述'],
    complete: (columns, fields) => {
      columns.ext3 = amount(valueOf(fields, '缴交金额'))
    },
    // A new deposit has no id and nothing returned yet. With 3_000 returned, an amount of 2_999 is
    // refused and 3_000 passes.
    check: ({ ext3 }, { db, id }) => {
      if (id && Number(ext3) < returnedOf(db, id)) refuse('缴交金额不能小于已结退的金额')
    },
    details: (db, { id }) => returnsOf(db, id),
    sample(writer) {
      for (let number = 0; number < 22; number++) {
        const date = day(58 + number * 13)
        const due = day(240 + number * 12)
        // Runs from 5_000 to 110_000 without repeating: number 1 gives 30_000, number 5 wraps
        // round to 20_000.
        const paid = 5_000 * (1 + ((number * 5) % 22))
        // Tells repeated kinds apart: number 6 is in round 1 and gets the suffix 2, while the
        // first six have none.
        const round = Math.floor(number / kinds.length)
        const values = {
          描述: `${nth(kinds, number)}${round ? ` ${round + 1}` : ''}`,
          经办人: '许敏',
          联系方式: '13800000009',
          缴交金额: String(paid),
          缴交日期: date,
          应结退日期: due,
        }
        const columns = { ext2: seconds(due), ext3: paid, ext4: seconds(date) }
        const { id } = writer.add('保证金/押金', date, values, columns)
        // Of every third one something has come back, of every sixth all.
        if (number % 3 === 1) returnSample(writer.db, id, paid / (number % 6 === 1 ? 1 : 2), due)
      }
    },
  },
)
