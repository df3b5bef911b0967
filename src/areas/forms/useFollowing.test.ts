/*
 * Runs `useFollowing` with the real rules of a title, over a context that holds only what it
 * reads. Its immediate watchers have written their results by the time `follow` returns; later
 * changes must go through a reactive object and show after `nextTick`.
 */
import { nextTick, reactive } from 'vue'
import { expect, test } from 'vitest'
import type { FormField } from '@/service/types/formField'
import type { FormValues } from './fieldValues'
import type { FormContext } from './formContext'
import { titleRules } from './titleRules'
import { useFollowing } from './useFollowing'

/**
 * Returns the object that it was given: writes through the proxy reach it, and an object that is
 * reactive already isn't wrapped again.
 */
function follow(title: string, values: FormValues, fields: FormField[] = [], given = {}) {
  const form = { title, rules: titleRules(title), given, fields } as FormContext
  useFollowing(form, reactive(values))
  return values
}

const folder = { name: '钢材', id: 1 }

// The amount includes the tax: 1000 × 6 / 106 = 56.60. A tax that is there at the start isn't
// filled in again, so 7 stays.
test.each([
  ['开发票', { 价税合计: '1000', 税率: '6' }, undefined, '56.60'],
  ['开发票', { 价税合计: '113', 税率: '13' }, undefined, '13.00'],
  ['开发票', { 价税合计: '113', 税率: '', 税额: '7' }, undefined, '7'],
  ['收发票', { 发票类型: '专用发票', 价税合计: '113', 税率: '13' }, folder, '13.00'],
  ['收发票', { 发票类型: '普通发票', 价税合计: '113', 税率: '13' }, folder, undefined],
  ['收发票', { 发票类型: '专用发票', 价税合计: '113', 税率: '13' }, undefined, '13.00'],
])('the tax on %s of %o in the folder %o is %s', (title, values, invoice, tax) => {
  expect(follow(title, values, [], { invoice }).税额).toBe(tax)
})

test('a tax that was corrected by hand stays until the amount or the rate changes', async () => {
  const values = reactive<FormValues>({ 价税合计: '1000', 税率: '6', 税额: '56.61' })
  follow('开发票', values)
  expect(values.税额).toBe('56.61')
  // The computed tax is still what it was, so nothing overwrites the typed one until the rate
  // gives 1000 × 13 / 113 = 115.04.
  values.税额 = '56.62'
  values.备注 = '尾差'
  await nextTick()
  expect(values.税额).toBe('56.62')
  values.税率 = '13'
  await nextTick()
  expect(values.税额).toBe('115.04')
})

// Both ends count: 30 days apart makes 31.
test.each([
  ['2024-03-01', '2024-03-31', 31],
  ['2024-03-31', '2024-03-01', 31],
  ['2024-03-01', '2024-03-01', 1],
  ['2024-03-01', '', undefined],
])('from %s to %s a visa lasts %s days', (开始日期, 结束日期, days) => {
  const end = { type: '日期', title: '结束日期' } as FormField
  follow('工期签证', { 开始日期, 结束日期 }, [end])
  expect(end).toMatchObject(days ? { visaDateNum: days } : {})
})

test('a price is counted in the unit that was typed', async () => {
  const price = { type: '数字', title: '单价', option: [{ label: '元' }] } as FormField
  const values: FormValues = reactive({ 计量单位: '' })
  follow('劳务单价', values, [price])
  // The unit is set only after `follow`, because the watcher of units doesn't run at the start.
  values.计量单位 = '吨'
  await nextTick()
  expect(price).toMatchObject({ option: [{ label: '元/吨' }] })
  values.计量单位 = ''
  await nextTick()
  expect(price).toMatchObject({ option: [] })
})
