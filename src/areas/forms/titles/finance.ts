import type { FormField } from '@/service/types/formField'
import type { FormValues } from '../fieldValues'
import { day, text } from './readers'
import type { TitleRules } from './titleRules'

/** The tax within an amount. Without both figures the tax stays as it is. */
function taxOf({ 价税合计, 税率 }: FormValues): FormValues {
  const amount = Number(价税合计)
  const rate = Number(税率) / 100
  return amount && rate ? { 税额: ((amount / (1 + rate)) * rate).toFixed(2) } : {}
}

const isIncome = (fields: FormField[]) => text('收支类型')(fields) === '收入'

const FOLDER = 'pages/project/settlement/collect_invoices/invoicesBox'

const invoiceAmounts = { price1: text('价税合计'), price2: text('税额') }

/** The money of a project department, and what its settlement needs. */
export const finance: Record<string, TitleRules> = {
  收支明细: {
    columns: {
      ext3: (fields) => day(isIncome(fields) ? '收款日期' : '支出日期')(fields),
      // The supply contract that is paid for.
      ext4: (fields, { given }) =>
        !isIncome(fields) && text('收款对象')(fields) === '合同支付' ? given.contractId : undefined,
    },
    fromPick: ({ supplierName }) => ({ 供应商: supplierName }),
    finish(fields) {
      if (text('收款对象')(fields) !== '指定收款方') return
      const contract = fields.find((field) => field.title === '合同名称')
      if (contract) contract.value = ''
    },
    headings: { 供应商: '' },
    gaps: ['支出日期', '收款日期', '收款对象', '付款方'],
  },

  '保证金/押金': {
    next: 'pages/project/settlement/deposit/details',
    columns: { ext2: day('应结退日期'), ext3: text('缴交金额'), ext4: day('缴交日期') },
  },

  // A new folder is looked for in the list.
  发票夹: {
    next: ({ id, isNew }) => (isNew ? undefined : { route: FOLDER, query: { id } }),
    links: ['供应合同'],
    headings: { 关联供应合同: '创建发票夹后，可添加发票信息' },
  },

  // Invoices of a folder are issued by the one that the folder is named after.
  收发票: {
    takes: ['invoice'],
    picker: 'pages/form/invoice',
    decided: ({ invoice }) => (invoice ? ['开票方'] : []),
    prepare(fields, { given: { invoice } }) {
      if (!invoice) return
      for (const field of fields) {
        if (field.title === '发票夹' || field.title === '开票方')
          Object.assign(field, { value: invoice.name })
      }
    },
    follow: (values, { invoice }) => (invoice && values.发票类型 === '专用发票' ? taxOf(values) : {}),
    columns: { ...invoiceAmounts, ext1: (_, { given }) => given.invoice?.id, ext2: day('开票日期') },
    next: ({ columns: { ext1 } }) => (ext1 ? { route: FOLDER, query: { id: ext1 } } : undefined),
    links: ['供应合同'],
    headings: { 关联供应合同: '创建发票夹后，可添加发票信息' },
  },

  开发票: {
    next: 'pages/project/settlement/draw_bill/index',
    follow: taxOf,
    columns: { ...invoiceAmounts, ext4: day('开票日期') },
  },

  // Its drawings are stored as the contents of the application's drive folder.
  修订竣工图: {
    next: 'pages/project/settlement/built_drawings/details',
    prepare(fields) {
      for (const field of fields) {
        if (field.type !== '网盘文件') continue
        field.arr = field.arr?.flatMap((file) => (Array.isArray(file.list) ? file.list : file))
      }
    },
    columns: {
      ext1: (fields) =>
        fields
          .flatMap((field) => (field.type === '网盘文件' && field.arr) || [])
          .map((file) => file.id)
          .join(','),
    },
    finish(fields, { dishId = '' }) {
      for (const field of fields) {
        if (field.type === '网盘文件') field.arr = [{ name: '修订竣工图', id: dishId, list: field.arr ?? [] }]
      }
    },
    links: ['设计变更单', '指令单', '联系单', '验收单', '签证单'],
  },
}
