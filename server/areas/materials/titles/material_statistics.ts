/*
 * Defines form 58 for leftover materials. The disposals are kept inside the rows of 余料信息, and the
 * state columns are derived from those rows whenever `complete` runs, so the rows are the source
 * and the columns follow. The sample covers leftovers that are untouched, partly gone and wholly
 * gone.
 */
import { recordSteps } from '../../../../src/service/recordSteps'
import { stateColumns } from '../../../../src/service/leftoverState'
import { day, nth, seconds } from '../../../sample/writer'
import { rowsOf } from '../../forms/fields'
import { area, attachments, date, must, number, person, rows, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { nameOf } from '../../libraries/samples'

export const leftovers = template(
  58,
  '余料信息',
  [
    date('统计日期', must),
    person('经办人'),
    text('联系电话'),
    rows('余料信息', '添加余料', [
      text('名称/规格', must),
      number('剩余数量', must),
      text('单位'),
      text('其他说明'),
    ]),
    area('备注'),
    attachments(),
  ],
  {
    companyApplication: '项目余料',
    // The page names the material beside it.
    deeds: {
      [recordSteps.disposeLeftover]: '处置了余料',
      [recordSteps.changeDisposal]: '修改了余料的处置',
    },
    naming: ['统计日期', '经办人'],
    own: ['check_status', 'check_status2', 'ext4'],
    // Overwrites both columns with what the rows say, so a value set in them beforehand doesn't
    // survive.
    complete(columns, fields) {
      const { check_status2, ext4 } = stateColumns(rowsOf(fields, '余料信息'))
      Object.assign(columns, { check_status2: String(check_status2), ext4 })
    },
    sample(writer) {
      for (let number = 0; number < 22; number++) {
        const date = day(95 + number * 9)
        const material = nth(writer.made('物料库'), number)
        const quantity = 5 + number
        // Some are gone, and of some a part.
        const gone = [0, 0, 2, quantity][number % 4]!
        // With nothing gone, `gone && …` is 0, and spreading it adds no `list` at all.
        const left = {
          '名称/规格': nameOf(material),
          剩余数量: quantity - gone,
          单位: material.values.计量单位,
          ...(gone && {
            list: [
              { date, num: String(gone), userName: '黄文斌', remark: '', unit: material.values.计量单位 },
            ],
          }),
        }
        const values = { 统计日期: date, 经办人: '黄文斌', 联系电话: '13800000008', 余料信息: [left] }
        writer.add('余料信息', date, values, { ext3: seconds(date) })
      }
    },
  },
)
