// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import type { FormRecord } from '@/service/types/formRecord'
import { toConditions } from './ledger'
import { toLedgerEntry } from './ledgerEntry'

// The ledger imports $api, but the functions tested here never call it, so an empty object will
// do. Vitest lifts this above the imports.
vi.mock('@/service/api', () => ({ $api: {} }))

test.each([
  ['2024.5', '2024-05,2024-06'],
  ['2024.12', '2024-12,2025-01'],
])('the month %s runs up to the next', (month, val) => {
  // A category of 0 means all and adds no condition. December works because month 12, counted from
  // 0, rolls over into January of the next year.
  expect(toConditions({ month, category: 0 })).toEqual([{ field: 'ext3', type: 'between', val }])
})

/**
 * The ids are numbers here, while the fields hold the chosen ones as strings.
 */
const arr = [{ id: 3, title: '材料费', children: [{ id: 5, title: '钢筋' }] }]
const category = (kind: string, value: string, value1: string) => ({
  type: '动态下拉框',
  title: '所属分类',
  showwhere: `收支类型|${kind}`,
  value,
  value1,
  arr,
})
const entry = (...fields: object[]) =>
  toLedgerEntry({ id: 1, sz_source: '', data_object: JSON.stringify(fields) } as FormRecord)

test('an entry shows the fields of its kind alone', () => {
  // Both kinds are filled in at once, so a field read for the wrong kind would show. 收款方 is empty
  // to make the expense fall back on its supplier.
  const fields = [
    { title: '收款金额', value: '10' },
    { title: '支出金额', value: '20' },
    { title: '付款方', value: '甲方' },
    { title: '收款方', value: '' },
    { title: '供应商', value: '钢厂' },
    { title: '合同名称', value: '供应合同' },
    category('收入', '3', ''),
    category('支出', '3', '5'),
  ]
  expect(entry({ title: '收支类型', value: '收入' }, ...fields)).toMatchObject({
    kind: 'income',
    amount: '10',
    party: '甲方',
    contract: '',
    category: '材料费',
  })
  expect(entry({ title: '收支类型', value: '支出' }, ...fields)).toMatchObject({
    kind: 'expense',
    amount: '20',
    party: '钢厂',
    contract: '供应合同',
    category: '材料费 / 钢筋',
  })
  // With no fields at all the kind is expense, since anything but 收入 counts as one.
  expect(entry()).toMatchObject({ kind: 'expense', amount: '0', category: '', files: [] })
})
