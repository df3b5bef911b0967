import { yuan } from '@/app/format/money'
import { filesIn, readFields } from '@/areas/forms/readFields'
import type { RecordBadge, RecordRow } from '@/areas/records/recordBook'
import { plus } from '@/service/decimals'
import type { Id } from '@/service/reply'
import type { FormRecord, FormRecordDetails, SumByStatus } from '@/service/types/formRecord'
import type { UploadItem } from '@/service/types/uploadItem'

export const SPECIAL = '专用发票'
const ORDINARY = '普通发票'

/** An invoice that the project department has issued or received, as lists and its sheet show it. */
export interface Invoice {
  id: Id
  /** Names the state from which a change starts. */
  updatetime: number
  /** 开发票, and not 收发票. */
  isIssued: boolean
  issuer: string
  recipient: string
  /** The name of the folder that a received one lies in. */
  folder: string
  type: string
  isSpecial: boolean
  /** Such as "13%"; empty when there is none. */
  rate: string
  date: string
  number: string
  amount: string
  tax: string
  remark: string
  files: UploadItem[]
  /** When and by whom an issued one was signed for. */
  signed?: { date: string; person: string }
}

export function toInvoice(record: FormRecord | FormRecordDetails): Invoice {
  const field = readFields(record.data_object)
  const type = field('发票类型')
  const rate = field('税率')
  return {
    id: record.id,
    updatetime: record.updatetime,
    isIssued: record.form_title === '开发票',
    issuer: record.ext3_str || field('开票方'),
    recipient: record.ext5_str || field('收票方'),
    folder: field('发票夹'),
    type,
    isSpecial: type === SPECIAL,
    rate: rate && `${rate}%`,
    date: field('开票日期'),
    number: field('发票号码'),
    // The columns hold plain numbers, whatever was typed.
    amount: record.price1 || field(['开票金额', '价税合计']),
    tax: record.price2 || field('税额'),
    remark: field('备注'),
    files: filesIn(field),
    signed: Number(record.check_status) === 1 ? { date: record.ext1, person: record.ext2 } : undefined,
  }
}

/** Its type in its colour: "专用发票 13%" and "普通发票", or "专票13%" and "普票3%". */
export function typeBadge({ isSpecial, rate }: Invoice, isShort?: boolean): RecordBadge {
  const name = isSpecial ? SPECIAL : ORDINARY
  const full = isSpecial && rate ? `${name} ${rate}` : name
  return { text: isShort ? `${name[0]}票${rate}` : full, color: isSpecial ? '#019901' : '#155ddd' }
}

export const signedState = ({ signed }: Pick<Invoice, 'signed'>): RecordBadge =>
  signed ? { text: '已签收', color: '#0ac251' } : { text: '待签收', color: '#ff1d1d' }

/** "¥113.00（税额¥13.00）" */
export const withTax = (amount: unknown, tax: unknown) => `${yuan(amount)}（税额${yuan(tax)}）`

/** What a received invoice says on its sheet. */
export function receivedRows(invoice: Invoice, taxRow: 'ifAny' | 'byType'): RecordRow[] {
  const { type, issuer, amount, tax, rate, number, remark } = invoice
  const hasTax = taxRow === 'ifAny' ? Boolean(tax) : type !== ORDINARY
  return [
    ['开票方', issuer],
    ['价税合计', yuan(amount), { large: true }],
    ...rowIf(hasTax, '税额', `${tax && yuan(tax)}${rate && `(${rate})`}`),
    ['发票号码', number],
    ...rowIf(remark, '备注', remark),
  ]
}

export const issuedRows = ({
  type,
  issuer,
  recipient,
  date,
  amount,
  tax,
  rate,
  number,
  remark,
}: Invoice): RecordRow[] => [
  ['发票类型', type, { color: 'var(--accent)' }],
  ['开票方', issuer],
  ['收票方', recipient],
  ['开票日期', date],
  ['发票金额', yuan(amount), { large: true }],
  ['税额', Number(tax) ? yuan(tax) : ''],
  ['税率', rate],
  ['发票号码', number],
  ['备注', remark],
]

const rowIf = (isThere: unknown, ...row: RecordRow): RecordRow[] => (isThere ? [row] : [])

/** The sums of a list over all its invoices: the service gives those that were signed for apart. */
export const totalsOf = (sums: SumByStatus[] = []) => ({
  amount: plus(...sums.map(({ sum_price_1 = 0 }) => sum_price_1)),
  tax: plus(...sums.map(({ sum_price_2 = 0 }) => sum_price_2)),
})
