/*
 * Sets up the form of 收支明细, where one field, 收支类型, decides which amount, date and status go into
 * the columns. Anything but 收入 is treated as an expense, an empty choice included.
 */
import { moneyKinds } from '@/service/moneyKinds'
import type { FormField } from '@/service/types/formField'
import { day, text } from '../../forms/columnReaders'
import type { FormTitle } from '../../forms/formTitle'

const isIncome = (fields: FormField[]) => text('收支类型')(fields) === '收入'

export const book: FormTitle = {
  title: '收支明细',
  form: {
    columns: {
      check_status: (fields) => moneyKinds[isIncome(fields) ? 'income' : 'expense'].status,
      // Money comes in or goes out, never both.
      price1: (fields) => (isIncome(fields) ? text('收款金额')(fields) : ''),
      price2: (fields) => (isIncome(fields) ? '' : text('支出金额')(fields)),
      ext5: text('交易账户'),
      // Both kinds share this column, so the ledger can sort and filter by a single date.
      ext3: (fields) => day(isIncome(fields) ? '收款日期' : '支出日期')(fields),
      // The supply contract that is paid for.
      ext4: (fields, { given }) =>
        !isIncome(fields) && text('收款对象')(fields) === '合同支付' ? given.contractId : undefined,
    },
    fromPick: ({ supplierName }) => ({ 供应商: supplierName }),
    finish(fields) {
      // A payee named directly rules out a contract, so one chosen earlier is cleared; other
      // choices leave it alone.
      if (text('收款对象')(fields) !== '指定收款方') return
      const contract = fields.find((field) => field.title === '合同名称')
      if (contract) contract.value = ''
    },
    headings: { 供应商: '' },
    gaps: ['支出日期', '收款日期', '收款对象', '付款方'],
  },
}
