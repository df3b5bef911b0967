/*
 * Defines the form 工程款报审 for progress payments, with two steps beyond filling it in: approving a
 * declaration and taking that back. Both look at the stored state first, then return the columns
 * to change and a line of text on what was done. The samples include approved and open
 * declarations.
 */
import { recordSteps } from '../../../../src/service/recordSteps'
import { APPROVED, DECLARED, isApproved } from '../../../../src/service/paymentState'
import { refuse } from '../../../core/reply'
import { startOf } from '../../../core/time'
import { day } from '../../../sample/writer'
import { amount } from '../../forms/columns'
import { area, date, money, must } from '../../forms/templates/fields'
import { template, type Step } from '../../forms/templates/template'

/**
 * A second approval is refused unless it comes as a correction. The order of the checks decides
 * which message a person sees when several things are wrong.
 */
const approve: Step = (before, sent, _fields, _sentFields, isCorrection) => {
  if (isApproved(before) && !isCorrection) refuse('该申报已审定')
  const ext1 = sent.text('ext1')
  if (startOf(ext1) === undefined) refuse('请选择审定时间')
  const price2 = amount(sent.text('price2')) || refuse('请输入审定金额')
  return {
    columns: { check_status: String(APPROVED), price2, ext1, ext3: sent.text('ext3') },
    info: `审定金额${price2}元`,
  }
}

const revoke: Step = (before) => {
  if (!isApproved(before)) refuse('该申报尚未审定')
  return { columns: { check_status: String(DECLARED), price2: '', ext1: '' }, info: '撤销了审定' }
}

export const paymentDeclarations = template(
  30,
  '工程款报审',
  [money('申报金额', must), date('申报时间', must), area('备注')],
  {
    naming: ['申报时间', '申报金额'],
    own: ['check_status', 'price2', 'ext1', 'ext3'],
    steps: { [recordSteps.approvePayment]: approve, [recordSteps.revokePayment]: revoke },
    sample(writer) {
      for (let number = 0; number < 22; number++) {
        const date = day(58 + number * 13)
        // 7 and 22 share no factor, so the 22 sums all differ: number 1 gives 1,850,000 + 7 ×
        // 143,000 = 2,851,000.
        const declared = 1_850_000 + ((number * 7) % 22) * 143_000
        const values = { 申报金额: String(declared), 申报时间: date, 备注: `第 ${number + 1} 期工程进度款` }
        const approval = {
          check_status: APPROVED,
          price2: Math.round(declared * 0.96),
          ext1: day(66 + number * 13),
          ext3: '已按现场进度核定',
        }
        // From number 18 on the spread value is false, which adds no columns, so the last four
        // stay unapproved.
        writer.add('工程款报审', date, values, { price1: declared, ...(number < 18 && approval) })
      }
    },
  },
)
