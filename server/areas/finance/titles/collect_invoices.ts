/*
 * Defines invoice folders and the received invoices that lie in them. An invoice refers to its
 * folder twice, by id in ext1 and by name in the field 发票夹, so a renamed folder has to be followed
 * up in its invoices. The samples build on each other: folders need the supply contracts made
 * before them, and invoices need the folders.
 */
import { day, linksTo, nth, seconds, textIn } from '../../../sample/writer'
import { valueOf } from '../../forms/fields'
import { renamedIn } from '../../forms/renamedIn'
import { links, must, picked, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { folderAgain } from '../folderAgain'
import { invoice, invoiceFields } from '../invoiceFields'
import { invoicesIn, requireEmpty, sumsOfInvoices } from '../invoicesIn'

export const invoiceFolders = template(72, '发票夹', [text('发票夹名称', must), links('关联供应合同')], {
  application: '收发票',
  naming: ['发票夹名称'],
  checkRemoval: requireEmpty,
  beside: invoicesIn,
  sums: sumsOfInvoices,
  afterChange: renamedIn('发票夹名称', { title: '收发票', column: 'ext1', field: '发票夹' }),
  sample(writer) {
    const contracts = writer.made('供应合同').slice(0, 16)
    contracts.forEach((contract, number) => {
      // A new invoice takes its issuer from the name of its folder.
      const name = textIn(contract.values.供应商)
      const values = { 发票夹名称: name, 关联供应合同: linksTo(contract) }
      writer.add('发票夹', day(55 + number * 4), values, { ext4: name, cite_id: contract.id })
    })
  },
})

export const receivedInvoices = template(
  73,
  '收发票',
  [picked('发票夹', must), text('开票方', must), ...invoiceFields],
  {
    naming: ['发票号码', '开票方'],
    folder: '发票夹',
    afterChange: folderAgain,
    // ext6 repeats the type of invoice as a column: '2' for 专用发票 and '1' for anything else, an
    // empty type included.
    complete: (columns, fields) => {
      columns.ext6 = valueOf(fields, '发票类型') === '专用发票' ? '2' : '1'
    },
    sample(writer) {
      for (let number = 0; number < 40; number++) {
        const folder = nth(writer.made('发票夹'), number)
        const name = textIn(folder.values.发票夹名称)
        // Multiplying by 19 scatters the amounts without repeating one: number 1 gives 115_400,
        // number 3 wraps round to 104_600.
        const { date, values, columns } = invoice(number, 12_800 + ((number * 19) % 40) * 5_400)
        writer.add(
          '收发票',
          date,
          { ...values, 发票夹: name, 开票方: name },
          { ...columns, ext1: folder.id, ext2: seconds(date), ext3: name },
        )
      }
    },
  },
)
