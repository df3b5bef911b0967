import { text } from '../../forms/columnReaders'
import type { FormValues } from '../../forms/fieldValues'

/** The tax within an amount. Without both figures the tax stays as it is. */
export function taxOf({ 价税合计, 税率 }: FormValues): FormValues {
  const amount = Number(价税合计)
  const rate = Number(税率) / 100
  return amount && rate ? { 税额: ((amount / (1 + rate)) * rate).toFixed(2) } : {}
}

export const invoiceAmounts = { price1: text('价税合计'), price2: text('税额') }

export const FOLDER = 'pages/project/settlement/collect_invoices/invoicesBox'
