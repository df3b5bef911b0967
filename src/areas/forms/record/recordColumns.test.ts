/*
 * Checks recordColumns on hand-made fields, without opening a form. A table pairs a form title and
 * its fields with the columns expected, and two longer tests cover the money book and edits. The
 * table compares only the columns that a row names, whereas the money test compares the whole
 * result for spending, so one column too many fails there.
 */
import { expect, test } from 'vitest'
import type { FormField } from '@/service/types/formField'
import type { FormStart } from '../titleRules'
import { recordColumns } from './recordColumns'

/**
 * The title doubles as the id. What is passed as more comes last, so it can replace the type as
 * well as add options or lists.
 */
const field = (title: string, value: unknown = '', more: object = {}) =>
  ({ id: title, type: '输入框', title, value, ...more }) as FormField
const options = (...labels: string[]) => ({
  type: '单选框',
  option: labels.map((label) => ({ label, value: label })),
})
/**
 * In seconds, as ext3 holds a date. Date.UTC counts months from 0, so 4 is May.
 */
const MAY_1 = Date.UTC(2024, 4, 1) / 1000

type Case = [title: string, fields: FormField[], columns: object, start?: Partial<FormStart>]

test.each<Case>([
  ['签证单', [field('申报价', '8000')], { price1: '8000', check_status2: '1' }],
  ['签证单', [field('申报价')], { price1: '', check_status2: '5' }],
  [
    '收发文',
    [field('类型', '收文'), field('收文日期', '2024-05-01'), field('发文日期', '2024-06-01')],
    { check_status: 1, ext3: MAY_1 },
  ],
  ['收发文', [field('类型', '发文'), field('收文日期'), field('发文日期', '2024-05-01')], { ext3: MAY_1 }],
  ['供应商库', [field('分组', '', { type: '组别', option: [{ id: 3 }, { id: 8 }] })], { ext1: '3,8' }],
  ['供应商库', [field('供应商评定', '优质')], { ext1: '-1', check_status2: '0', check_status: '0' }],
  ['供应商库', [field('供应商评定', '黑名单')], { check_status2: '3', check_status: '1' }],
  ['供应合同', [field('合同类型', '固定单价')], { check_status2: 0, msg_type: 2 }],
  ['供应合同', [field('标签', '钢材')], { history_key: '标签', history_val: '钢材' }],
  [
    '领用',
    [field('物资', [{ 待结费用: '12.5' }, { 待结费用: '' }], { type: '分组', copy: true })],
    { price1: 12.5 },
  ],
  ['物料库', [field('物料标准', '非标/定制品')], { check_status2: '1' }],
  ['设备仪器', [field('类别', '乙', options('甲', '乙'))], { check_status: 1 }],
  ['询价记录-单项', [field('报价', '9')], { cite_id: '7', msg_type: '9' }, { citeId: '7' }],
  ['施工方案', [field('方案名称', '脚手架')], {}],
])('%s writes the columns by which its lists sort and add up', (title, fields, columns, start) => {
  expect(recordColumns(title, fields, { given: {}, ...start })).toMatchObject(columns)
})

test('money is booked on its side, with the date, category and contract of that side', () => {
  const tree = [{ id: 5, title: '材料费', children: [{ id: 6, title: '钢筋' }] }]
  // chosenIds looks up titles: 材料费 in arr gives ext1 5, and 钢筋 in arr1 gives ext2 6. The account
  // is a dropdown of the same type, but hasSubcategories leaves it out, so its id 9 takes no part.
  const category = { type: '动态下拉框', option: [], arr: tree, arr1: tree[0]!.children, value1: '钢筋' }
  const fields = (kind: string) => [
    field('收支类型', kind),
    field('收款日期', '2024-04-01'),
    field('收款金额', '100'),
    field('支出日期', '2024-05-01'),
    field('支出金额', '120.5'),
    field('交易账户', '工行', { type: '动态下拉框', option: [], arr: [{ id: 9, title: '工行' }] }),
    field('所属分类', '材料费', category),
    field('收款对象', '合同支付'),
  ]
  expect(recordColumns('收支明细', fields('支出'), { given: { contractId: 12 } })).toEqual({
    check_status: 2,
    price1: '',
    price2: '120.5',
    ext1: 5,
    ext2: 6,
    ext3: MAY_1,
    ext4: 12,
    ext5: '工行',
  })
  const income = recordColumns('收支明细', fields('收入'), { given: { contractId: 12 } })
  expect(income).toMatchObject({ price1: '100', price2: '' })
  // Contract 12 is given here too, but ext4 takes it only when the record is spending that pays a
  // contract.
  expect(income.ext4).toBeUndefined()
  const more = [...fields('收入'), field('类型', '定金'), field('编号', '7'), field('签证天数', '3')]
  // toEqual counts an undefined property as missing. The three added fields must leave the money
  // columns as they were.
  expect(recordColumns('收支明细', more, { given: {} })).toEqual({ ...income, ext4: undefined })
})

test('an edit that picks nothing anew keeps what the record refers to', () => {
  const stored = { cite_id: '7', check_status2: 2 }
  const quote = [field('报价', '9')]
  // The start names no enquiryType or citeId, so both columns come from stored, which is consulted
  // only because an id marks this as an edit.
  expect(recordColumns('询价记录-批次', quote, { id: 1, stored, given: {} })).toMatchObject(stored)
  // The field is there but empty, and fields write after the start, so '' replaces the stored '7'.
  expect(recordColumns('联系单', [field('关联表单')], { id: 1, stored, given: {} }).cite_id).toBe('')
})
