/*
 * Checks what the record books say in their list cards and at the top of their detail pages.
 * Fields are written as short literals, turned into a field reader and handed to a book's `card`
 * or `detail`. Cards are flattened to one line of text, so that a table of cases can compare them;
 * details are compared as objects. Most cases concern values that are empty, missing or not
 * numeric.
 */
import { expect, test } from 'vitest'
import { readFields } from '../forms/readFields'
import type { RecordBook } from './recordBook'
import type { FormField } from '@/service/types/formField'
import type { FormRecord } from '@/service/types/formRecord'
import { book as contracts } from './titles/construction'
import { book as scheduleVisas } from './titles/construction_visa'
import { book as designChanges } from './titles/design_change'
import { book as drawings } from './titles/drawing'
import { book as payments } from './titles/engineering_approval'
import { book as policies } from './titles/engineering_insurance'
import { book as letters } from './titles/send_receive'
import { book as visas } from './titles/visa_application_form'

type Fields = Record<string, string | Partial<FormField>>

/**
 * A plain string stands for a field with just that value; an object can add an id, a type or
 * options, or leave the value out.
 */
const read = (fields: Fields) =>
  readFields(
    Object.entries(fields).map(([title, field]) =>
      typeof field === 'string' ? { title, value: field } : { title, ...field },
    ) as FormField[],
  )

/** The texts of a card, as a reader takes them in. */
function card(book: RecordBook, fields: Fields, record: Partial<FormRecord> = {}) {
  const { band, badge, title, rows, amount } = book.card(read(fields), record as FormRecord)
  const lines = rows.map(([label, value]) => `${label}：${value}`)
  // An amount's text wins over its note, and with neither the caption stands alone.
  const sum = amount && `${amount.caption}${amount.text ?? amount.note ?? ''}`
  // Parts that a card doesn't have are dropped, so the expected texts have no empty places between
  // the bars.
  return [band?.text, badge?.text, title, ...lines, sum].filter(Boolean).join(' | ')
}

const changed = { last_username: '李工', username: '李工', updatetime_str: '2026-05-01 08:00' }

// Each case gives a name, the book, its fields, the columns of the record and the expected text.
// The columns matter as much as the fields: for the visas, `check_status2` 2 shows `price1` as
// 申报价, while 3 shows `price2` as 审批价.
test.each<[string, RecordBook, Fields, Partial<FormRecord>, string]>([
  ['a contract', contracts, { 合同造价: '1234.5' }, {}, '合同造价：¥1,234.50'],
  [
    'a contract without a price',
    contracts,
    { 合同造价: '', 签订日期: '' },
    {},
    '签订日期：-- | 合同造价：¥0.00',
  ],
  [
    'a policy without an end',
    policies,
    { 开始时间: '2026-01-01', 截止时间: '' },
    {},
    '保险期限：2026-01-01至',
  ],
  ['a joint review', drawings, { 主题: '结构' }, changed, '会审 | 结构'],
  ['a review of its own', drawings, { 图纸自审: '图纸自审', 主题: '结构' }, changed, '自审 | 结构'],
  [
    'days asked for and not yet granted',
    scheduleVisas,
    { 开始日期: '2026-01-01', 结束日期: { value: '2026-01-05', visaDateNum: 5 } as Partial<FormField> },
    changed,
    '签证天数：5 日历天 | 批复天数：未填写 | 起止日期：2026-01-01 至 2026-01-05 | 最近更新：李工 2026-05-01 08:00',
  ],
  [
    'an outgoing letter',
    letters,
    { 类型: '发文', 收文编号: 'S-1', 发文编号: 'F-1', 发文日期: '' },
    { ...changed, check_status: 2 },
    '发文 | F-1 | 主题： | 发文日期：--',
  ],
  ['a draft', visas, { 编号: 'QZ-1' }, { ...changed, check_status2: 5, price1: '' }, '草稿'],
  ['a declared sheet', visas, {}, { ...changed, check_status2: 2, price1: '8000' }, '申报价¥8,000.00'],
  ['an approved one', visas, {}, { ...changed, check_status2: 3, price2: '7500' }, '审批价¥7,500.00'],
  [
    'a payment approved without a day',
    payments,
    { 申报金额: '500000' },
    { check_status: 1, price2: '480000', ext1: '' },
    '已审定 | 申报金额：¥500,000.00 | 申报时间： | 审定金额：¥480,000.00 | 审定时间：--',
  ],
  ['costs unknown', designChanges, { 编号: 'BG-1' }, changed, '造价增减未填报'],
  ['more costs', designChanges, { 编号: { addPrice: '1500' } }, changed, '造价增减¥1,500.00'],
  ['less costs', designChanges, { 编号: { addPrice: '-800' } }, changed, '造价增减-¥800.00'],
  ['no change of costs', designChanges, { 编号: { addPrice: '0' } }, changed, '造价增减-¥0.00'],
])('the list shows %s', (_, book, fields, record, text) => {
  // The expected text may be just a part of the line, so a case names only what it is about; other
  // rows of the card can change without failing it.
  expect(card(book, fields, record)).toContain(text)
})

test('the page of a contract leaves out what is unknown', () => {
  // The record is passed empty, as it is on a page before its record has come, so `detail` must
  // cope with fields alone.
  const detail = (fields: Fields) => contracts.detail!(read(fields), {})
  // An empty name becomes '--', and the rows without a value disappear. The blocks remain in the
  // array with empty content, so their places still count.
  expect(detail({ 合同名称: '', 合同编号: '', 合同造价: '', 计划完工时间: '2027-01-01' })).toMatchObject({
    title: '--',
    rows: [],
    blocks: [{ rows: undefined }, { text: '' }, { rows: undefined }, { text: '' }],
  })
  const values = detail({ 合同造价: '12345.6', 工期: '365' }).rows?.map(([, value]) => value)
  expect(values).toEqual(['12,345.60', '工期（365日历天）'])
})

test('the page of a schedule visa finds fields by their fixed ids, and tells an unknown grant from an empty one', () => {
  // Takes the last row, so the grant has to stay at the end of the sheet's rows.
  const grant = (fields: Fields) => scheduleVisas.detail!(read(fields), {}).rows?.at(-1)
  // A missing field gives 未填写 with a look of some kind, as `{}` matches any object. An empty field
  // gives '--' with the unit and no look.
  expect(grant({})).toMatchObject(['批复天数', '未填写', {}])
  expect(grant({ 批复天数: '' })).toEqual(['批复天数', '-- 日历天'])
  // The title differs from 批复天数 on purpose: the field can be found here only by its id.
  expect(grant({ 批准天数: { id: '1710815951363', value: '3' } })).toEqual(['批复天数', '3 日历天'])
})

test('what a policy covers shows as an amount, or as it was written', () => {
  const cover = (value2: string) => ({
    保障内容及保额: { type: '分组', option: [{ value1: '身故', value2 }] } as Partial<FormField>,
  })
  // Reads the value of the first row in the first block, where the option's `value2` ends up.
  const shown = (value: string) => policies.detail!(read(cover(value)), {}).blocks?.[0]?.rows?.[0]?.[1]
  // '50000' is a number and gets the currency format; '100万' isn't one and must come through
  // unchanged.
  expect(['50000', '100万'].map(shown)).toEqual(['¥50,000.00', '100万'])
})
