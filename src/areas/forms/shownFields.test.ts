/*
 * Checks which fields of a list are shown for given answers, and where headings and gaps fall once
 * a form's own rules meet the shared ones.
 */
import { expect, test } from 'vitest'
import type { FormField } from '@/service/types/formField'
import { hasGap, headingOf } from './sections'
import { shownFields } from './shownFields'
import { titleRules } from './titleRules'

const field = (type: string, title: string, showwhere?: string) => ({ type, title, showwhere }) as FormField
const titles = (fields: FormField[], values: object) =>
  shownFields(fields, { ...values }).map(({ title }) => title)

// 先问 waits for an answer that comes later in the list. Answers are gathered in one pass from the
// top, so it stays hidden although 后问 is 是.
test('a field follows the answer of a radio before it, and a fold needs something after it', () => {
  const fields = [
    field('单选框', '先问', '后问|是'),
    field('单选框', '收支类型', ''),
    field('单选框', '收款对象', '收支类型|支出'),
    field('输入框', '合同名称', '收款对象|合同支付'),
    field('折叠', '更多'),
    field('单选框', '后问'),
    field('折叠', '最后'),
  ]
  const values = { 收款对象: '合同支付', 后问: '是' }
  expect(titles(fields, { ...values, 收支类型: '支出' })).toEqual([
    '收支类型',
    '收款对象',
    '合同名称',
    '更多',
    '后问',
  ])
  // 收款对象 still has its value, but a hidden radio gives no answer, so 合同名称 disappears with it. The
  // last fold goes in both cases.
  expect(titles(fields, { ...values, 收支类型: '收入' })).toEqual(['收支类型', '更多', '后问'])
})

test.each([
  ['询价记录-单项', '是否含税', '附加信息', false],
  ['物料单价', '是否含税', '', false],
  ['材料单价', '单价', '价格信息', false],
  ['劳务单价', '单价', '', false],
  ['收支明细', '供应商', '', false],
  ['收支明细', '付款方', '', true],
  ['供应合同', '经办人', '', true],
  ['供应合同', '合同名称', '', false],
  ['供应合同', '供应商', '', false],
  ['发票夹', '关联供应合同', '创建发票夹后，可添加发票信息', false],
])('on %s the field %s has the heading "%s" and the gap %s', (form, title, heading, gap) => {
  const rules = titleRules(form)
  expect([headingOf(title, rules), hasGap(title, rules)]).toEqual([heading, gap])
})
