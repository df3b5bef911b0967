import type { FormField } from '../../../src/service/types/formField'
import type { Params } from '../../core/params'
import { refuse } from '../../core/reply'
import { startOf } from '../../core/time'
import { amount, type Columns } from './columns'
import { fieldOf } from './fields'

/** What a step changes; everything else in the record stays, also what others have changed meanwhile. */
interface Change {
  columns: Partial<Columns>
  /** For the operation records. */
  info: string
}

/** A change of state on a detail page. It arrives as a save of the whole record with the number of the step. */
export interface Step {
  title: string
  take: (before: Columns, sent: Params, fields: FormField[], sentFields: FormField[]) => Change
}

const visaStates = new Map([
  ['1', '待申报'],
  ['2', '已申报'],
  ['3', '已审定'],
  ['4', '异常'],
])

export const steps: Partial<Record<string, Step>> = {
  5: {
    title: '工程款报审',
    take: (before, sent) => {
      if (before.check_status === '1') refuse('该申报已审定')
      const ext1 = sent.text('ext1')
      if (startOf(ext1) === undefined) refuse('请选择审定时间')
      const price2 = amount(sent.text('price2')) || refuse('请输入审定金额')
      return {
        columns: { check_status: '1', price2, ext1, ext3: sent.text('ext3') },
        info: `审定金额${price2}元`,
      }
    },
  },

  7: {
    title: '工程款报审',
    take: (before) => {
      if (before.check_status !== '1') refuse('该申报尚未审定')
      return { columns: { check_status: '0', price2: '', ext1: '' }, info: '撤销了审定' }
    },
  },

  6: {
    title: '签证单',
    take: (before, sent, fields, sentFields) => {
      if (before.check_status2 === '5') refuse('请先编辑签证单，填写申报价')
      const check_status2 = sent.text('check_status2')
      const state = visaStates.get(check_status2) ?? refuse('请选择更新进度')
      const price2 = amount(sent.text('price2'))
      if (state === '已审定' && !price2) refuse('请输入审定金额')
      const explain = explanationIn(sentFields)
      if (state === '异常' && !explain) refuse('请输入异常原因')
      Object.assign(fieldOf(fields, '编号') ?? {}, { explain })
      return { columns: { check_status2, price2 }, info: `将状态更新为${state}` }
    },
  },

  8: {
    title: '设计变更单',
    take: (_, sent, fields) => {
      const cost_num = amount(sent.text('cost_num')) || refuse('请输入造价增减')
      Object.assign(fieldOf(fields, '编号') ?? {}, { addPrice: cost_num })
      return { columns: { cost_num }, info: `造价增减${cost_num}元` }
    },
  },
}

/** The page leaves it with the field 编号. */
function explanationIn(fields: FormField[]): string {
  const field = fieldOf(fields, '编号') as { explain?: unknown } | undefined
  return String(field?.explain ?? '').trim()
}

/** Their states change by steps only. */
export const steppedTitles = new Set(Object.values(steps).map((step) => step?.title))
