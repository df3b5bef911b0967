/*
 * Checks how the fields and columns of a form record become an invoice's badge, its rows and its
 * totals. Records are built from titles and values as JSON, the way toInvoice reads them.
 */
import { expect, test } from 'vitest'
import type { FormRecord } from '@/service/types/formRecord'
import { receivedRows, toInvoice, totalsOf, typeBadge } from './invoice'

const invoiceWith = (values: Record<string, string>, columns: Partial<FormRecord> = {}) => {
  const fields = Object.entries(values).map(([title, value]) => ({ title, value }))
  return toInvoice({ form_title: '收发票', data_object: JSON.stringify(fields), ...columns } as FormRecord)
}

// The third row has a rate of 3 that only the short badge shows. In the last, an empty type has
// the badge of an ordinary invoice but keeps its tax row under byType, which leaves the row out
// for 普通发票 alone.
test.each([
  ['专用发票', '13', '专用发票 13%', '专票13%', ['¥13.00(13%)', '¥13.00(13%)']],
  ['专用发票', '', '专用发票', '专票', ['¥13.00', '¥13.00']],
  ['普通发票', '3', '普通发票', '普票3%', ['¥13.00(3%)', undefined]],
  ['', '', '普通发票', '普票', ['¥13.00', '¥13.00']],
])('an invoice of the type "%s" at %s%% reads %s', (type, rate, full, short, taxes) => {
  const invoice = invoiceWith({ 发票类型: type, 税率: rate, 税额: '13' })
  expect([typeBadge(invoice).text, typeBadge(invoice, true).text]).toEqual([full, short])
  const taxOn = (rows: 'ifAny' | 'byType') =>
    receivedRows(invoice, rows).find(([label]) => label === '税额')?.[1]
  expect([taxOn('ifAny'), taxOn('byType')]).toEqual(taxes)
})

test('amounts are those that the service adds up, also below zero', () => {
  // The column price1 wins over the typed text with its comma.
  const invoice = invoiceWith({ 价税合计: '-1,130' }, { price1: '-1130' })
  expect(receivedRows(invoice, 'ifAny')).toContainEqual(['价税合计', '-¥1,130.00', { large: true }])
  const sums = [
    { check_status: 0, sum_price_1: 0.1, sum_price_2: 0.01 },
    { check_status: 1, sum_price_1: 0.2 },
  ]
  // Adding 0.1 and 0.2 as floats would give 0.30000000000000004; the missing second tax counts as
  // 0.
  expect(totalsOf(sums)).toEqual({ amount: 0.3, tax: 0.01 })
})
