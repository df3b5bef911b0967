/*
 * Defines the fields that describe an invoice and makes up sample invoices whose values and
 * columns agree.
 */
import { day, nth } from '../../sample/writer'
import { area, attachments, date, money, must, number, radio, text } from '../forms/templates/fields'

export const invoiceFields = [
  radio('发票类型', ['专用发票', '普通发票'], must),
  text('发票号码'),
  date('开票日期', must),
  number('税率', { unit: '%' }),
  money('价税合计', must),
  money('税额'),
  area('备注'),
  attachments(),
]

/** A sample invoice over a total, with its columns. */
export function invoice(number: number, total: number) {
  const rate = nth([13, 9, 6], number)
  const date = day(60 + number * 7)
  // The total includes the tax, so the net amount is worked out first: 1130 at 13% is 1000 net and
  // 130.00 tax.
  const tax = ((total / (1 + rate / 100)) * (rate / 100)).toFixed(2)
  const values = {
    发票类型: number % 4 === 3 ? '普通发票' : '专用发票',
    发票号码: String(26_332_000_000 + number * 7_919),
    开票日期: date,
    税率: String(rate),
    价税合计: String(total),
    税额: tax,
  }
  return { date, values, columns: { price1: total, price2: tax } }
}
