/*
 * Defines two linked forms: the register 零星机械 and, with that as its parent, the record of one use
 * of a machine. The register's sample hands addRegisters both titles and the fields that differ
 * from one use to the next.
 */
import { nth } from '../../../sample/writer'
import { area, date, must, number, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { machines, yards } from '../../ledgers/samples'
import { addRegisters, confirmation, registerFields, registerRules } from '../registers'

const application = '机械台账'
const USE = '零星机械-添加使用记录'

export const machineryRegisters = template(40, '零星机械', registerFields, {
  ...registerRules,
  application,
  // 用时 runs from 3.5 to 7.5 in steps of 1 and starts again at number 5.
  sample: (writer) =>
    addRegisters(writer, '零星机械', USE, yards, (number, date) => ({
      使用日期: date,
      机械名称: nth(machines, number),
      用时: String(3.5 + (number % 5)),
    })),
})

export const machineryUses = template(
  41,
  USE,
  [
    text('区域/部位', must),
    area('描述'),
    date('使用日期', must),
    text('机械名称'),
    number('用时', { ...must, unit: '小时' }),
    ...confirmation,
  ],
  { application, parent: '零星机械', naming: ['区域/部位'] },
)
