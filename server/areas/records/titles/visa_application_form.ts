/*
 * Defines the form 签证单 and the life of a visa: saving sets its state from the declared price, and
 * the step update then moves it on, with an approved sum or a reason where the state asks for one.
 * The reason isn't a column but is kept inside the field 编号. The samples cover drafts, due,
 * declared, faulty and approved visas and refer to instructions and contact sheets that the writer
 * must have made before.
 */
import { recordSteps } from '../../../../src/service/recordSteps'
import type { FormField } from '../../../../src/service/types/formField'
import {
  APPROVED,
  DECLARED,
  declaredStates,
  DRAFT,
  DUE,
  FAULTY,
  savedState,
  visaStates,
  type VisaState,
} from '../../../../src/service/visaState'
import { refuse } from '../../../core/reply'
import { about } from '../../../sample/places'
import { day, linksTo, nth, serial, whole } from '../../../sample/writer'
import { amount } from '../../forms/columns'
import { fieldOf } from '../../forms/fields'
import { area, links, must, text } from '../../forms/templates/fields'
import { template, type Step } from '../../forms/templates/template'

/**
 * A draft can't be moved on, as it has no declared price yet. An approval needs a sum and a fault
 * needs a reason; other states pass without either.
 */
const update: Step = (before, sent, fields, sentFields) => {
  if (Number(before.check_status2) === DRAFT) refuse('请先编辑签证单，填写申报价')
  const check_status2 = sent.text('check_status2')
  // Compared as text, so an empty or unknown state finds nothing and is refused, instead of being
  // turned into a number first.
  const state = declaredStates.find((state) => String(state) === check_status2) ?? refuse('请选择更新进度')
  const price2 = amount(sent.text('price2'))
  if (state === APPROVED && !price2) refuse('请输入审定金额')
  const explain = explanationIn(sentFields)
  if (state === FAULTY && !explain) refuse('请输入异常原因')
  // Changes the stored field in place, which is why the fields aren't part of what is returned. An
  // empty explanation overwrites an earlier one. Without a field 编号 the text goes into a throwaway
  // object.
  Object.assign(fieldOf(fields, '编号') ?? {}, { explain })
  const sum = state === APPROVED ? `：¥${price2}` : ''
  return { columns: { check_status2, price2 }, info: `将状态更新为${visaStates[state]}${sum}` }
}

/** The page leaves it with the field 编号. */
function explanationIn(fields: FormField[]): string {
  // explain isn't part of the type FormField, hence the cast; a missing field or text gives ''.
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

/** From the drafts of last week back to what has long been approved. */
function sampleState(number: number): VisaState {
  // The limits are tested from the top down, so their order matters. Of 40 samples, 37 to 39 are
  // drafts, 30 to 36 due and 22 to 29 declared; of the rest, 4 and 13 are faulty.
  if (number > 36) return DRAFT
  if (number > 29) return DUE
  if (number > 21) return DECLARED
  return number % 9 === 4 ? FAULTY : APPROVED
}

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
    // The state follows from price1 alone and the approved sum is emptied, so an approval doesn't
    // outlast this call.
    complete: (columns) => {
      columns.check_status2 = String(savedState(columns.price1))
      columns.price2 = ''
    },
    steps: { [recordSteps.updateVisa]: update },
    sample(writer) {
      for (let number = 0; number < 40; number++) {
        const state = sampleState(number)
        // 13 and 40 share no factor, so no two prices are the same: number 1 gives 3,200 + 13 ×
        // 1,150 = 18,150. Drafts have none.
        const price = state === DRAFT ? '' : String(3_200 + ((number * 13) % 40) * 1_150)
        const explain = state === FAULTY ? '缺少现场影像资料，退回补充' : state === APPROVED ? '按实结算' : ''
        // One record of each title, so cite_id below becomes two ids with a comma between them.
        const linked = (['指令单', '联系单'] as const).map((title) => nth(writer.made(title), number))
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
          price2: state === APPROVED ? String(Math.round(Number(price) * 0.93)) : '',
        })
      }
    },
  },
)
