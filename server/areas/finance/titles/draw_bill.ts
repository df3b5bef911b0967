/*
 * Defines the form for issued invoices and the signature that may follow. Status, date and name of
 * the signature are columns of their own, changed by a turn that checkTurn has to accept. The
 * samples sign for the first 13 of 20 invoices.
 */
import { refuse } from '../../../core/reply'
import { nth, seconds } from '../../../sample/writer'
import { cascade, must } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { takePresentNames } from '../presentNames'
import { invoice, invoiceFields } from '../invoiceFields'
import { choicesOf, chosen } from '../sampleChoices'

export const issuedInvoices = template(
  74,
  '开发票',
  [
    cascade('开票方', 'api/form/payee_payer_list?type=1', must),
    cascade('收票方', 'api/form/payee_payer_list?type=0', must),
    ...invoiceFields,
  ],
  {
    naming: ['发票号码', '开票日期'],
    named: ['ext3', 'ext5'],
    check: takePresentNames,
    // Whether, when and by whom it was signed for.
    own: ['check_status', 'ext1', 'ext2'],
    // Spaces alone do not count as a date or a name, and no status but '1' is accepted, so a
    // signature can be changed but not withdrawn.
    checkTurn({ check_status, ext1, ext2 }) {
      if (check_status !== '1' || !ext1.trim() || !ext2.trim()) refuse('请填写签收日期和签收人！')
    },
    // The status before the change decides the wording: 修改 if it was signed for already, otherwise
    // 填写.
    told: ({ ext1, ext2 }, { check_status }) =>
      `${check_status === '1' ? '修改' : '填写'}了发票签收：${ext1} ${ext2}`,
    sample(writer) {
      const { issuer, recipient } = choicesOf(writer)
      for (let number = 0; number < 20; number++) {
        const { date, values, columns } = invoice(number * 2, 1_250_000 + number * 86_000)
        const to = Number(number % 6 === 5)
        const parties = { 开票方: chosen(issuer, 0), 收票方: chosen(recipient, to) }
        const signed = number < 13 ? { check_status: 1, ext1: date, ext2: '沈国平' } : {}
        // The titles are stored beside the chosen ids and must be picked with the same indexes as
        // parties.
        const names = { ext3: nth(issuer, 0).title, ext4: seconds(date), ext5: nth(recipient, to).title }
        writer.add('开发票', date, { ...values, ...parties }, { ...columns, ...names, ...signed })
      }
    },
  },
)
