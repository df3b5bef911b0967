import type { FormField } from '../../../../src/service/types/formField'
import { refuse } from '../../../core/reply'
import { about } from '../../../sample/places'
import { day, linksTo, nth, serial, whole } from '../../../sample/writer'
import { amount } from '../../forms/columns'
import { fieldOf } from '../../forms/fields'
import { area, links, must, text } from '../../forms/templates/fields'
import { template, type Step } from '../../forms/templates/template'

const states = new Map([
  ['1', '待申报'],
  ['2', '已申报'],
  ['3', '已审定'],
  ['4', '异常'],
])

const update: Step = (before, sent, fields, sentFields) => {
  if (before.check_status2 === '5') refuse('请先编辑签证单，填写申报价')
  const check_status2 = sent.text('check_status2')
  const state = states.get(check_status2) ?? refuse('请选择更新进度')
  const price2 = amount(sent.text('price2'))
  if (state === '已审定' && !price2) refuse('请输入审定金额')
  const explain = explanationIn(sentFields)
  if (state === '异常' && !explain) refuse('请输入异常原因')
  Object.assign(fieldOf(fields, '编号') ?? {}, { explain })
  return { columns: { check_status2, price2 }, info: `将状态更新为${state}` }
}

/** The page leaves it with the field 编号. */
function explanationIn(fields: FormField[]): string {
  const field = fieldOf(fields, '编号') as { explain?: unknown } | undefined
  return String(field?.explain ?? '').trim()
}

const extras = [
  '土方外运增加',
  '签证拆除原有基础',
  '夜间抢工增加人工',
  '停水停电误工',
  '增加临时围挡',
  '地下障碍物清除',
]

export const visaSheets = template(
  29,
  '签证单',
  [
    text('编号', { ...must, id: '1710832338759' }),
    text('主题', { ...must, id: '1710832528191' }),
    text('申报价', { unit: '元', inputWay: 'decimal' }),
    area('描述', { id: '1710832851688' }),
    links('关联表单', { id: '1710832863441' }),
  ],
  {
    namedByChange: true,
    // A sheet that was changed is declared anew: 1 with an amount, else 5, a draft.
    complete: (columns) => {
      columns.check_status2 = columns.price1 ? '1' : '5'
      columns.price2 = ''
    },
    steps: { 6: update },
    // From the drafts of last week back to what has long been approved.
    sample(writer) {
      for (let number = 0; number < 40; number++) {
        const state = number > 36 ? 5 : number > 29 ? 1 : number > 21 ? 2 : number % 9 === 4 ? 4 : 3
        const price = state === 5 ? '' : String(3_200 + ((number * 13) % 40) * 1_150)
        const explain = state === 4 ? '缺少现场影像资料，退回补充' : state === 3 ? '按实结算' : ''
        const linked = ['指令单', '联系单'].map((title) => nth(writer.made(title), number))
        const values = {
          编号: whole({ value: serial('QZ', number), explain }),
          主题: about(extras, number),
          申报价: price,
          描述: `${about(extras, number)}，工程量经监理现场确认。`,
          关联表单: linksTo(...linked),
        }
        writer.add('签证单', day(60 + number * 7), values, {
          cite_id: linked.map(({ id }) => id).join(),
          price1: price,
          check_status2: state,
          price2: state === 3 ? String(Math.round(Number(price) * 0.93)) : '',
        })
      }
    },
  },
)
