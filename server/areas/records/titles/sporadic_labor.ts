/*
 * Defines two linked forms: the register 零星人工 and, with that as its parent, the record of one use
 * of labour. The register's sample hands addRegisters both titles and the changing fields.
 */
import { area, date, must, number, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { teams } from '../../ledgers/samples'
import { addRegisters, confirmation, registerFields, registerRules } from '../registers'

const application = '用工台账'
const USE = '零星人工-添加用工记录'

export const labourRegisters = template(42, '零星人工', registerFields, {
  ...registerRules,
  application,
  // With number % 5 running from 0 to 4, 人数 goes from 2 to 6 and 工日 from 1.5 to 5.5.
  sample: (writer) =>
    addRegisters(writer, '零星人工', USE, teams, (number, date) => ({
      用工日期: date,
      人数: String(2 + (number % 5)),
      工日: String(1.5 + (number % 5)),
    })),
})

export const labourUses = template(
  43,
  USE,
  [
    text('区域/部位', must),
    area('描述'),
    date('用工日期', must),
    number('人数', { unit: '人' }),
    number('工日', { ...must, unit: '工日' }),
    ...confirmation,
  ],
  { application, parent: '零星人工', naming: ['区域/部位'] },
)
