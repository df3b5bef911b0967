import { readFields, filesIn, type FieldReader } from '@/areas/forms/readFields'
import { moneyKinds, type MoneyKind } from '@/service/moneyKinds'
import { sameId, type Id } from '@/service/reply'
import type { FieldOf } from '@/service/types/formField'
import type { FormRecord, FormRecordDetails } from '@/service/types/formRecord'
import type { UploadItem } from '@/service/types/uploadItem'

/** An entry of 收支明细, as lists and its sheet show it. */
export interface LedgerEntry {
  id: Id
  kind: MoneyKind
  name: string
  amount: string
  date: string
  /** Who has paid, or was paid. */
  party: string
  contract: string
  account: string
  /** The big category and, after a slash, the small one. */
  category: string
  remark: string
  files: UploadItem[]
  /** What the service has booked it for. */
  source: string
  changedBy: string
  changedAt: string
}

/** How each kind looks, and the fields in which its entries say the same. */
export const moneyLooks = {
  income: {
    color: '#00c16d',
    icon: 'income',
    badge: '收',
    fields: { name: '收款说明', amount: '收款金额', date: '收款日期', party: '付款方' },
  },
  expense: {
    color: '#da490a',
    icon: 'expense',
    badge: '支',
    fields: { name: '支出说明', amount: '支出金额', date: '支出日期', party: '收款方' },
  },
} as const satisfies Record<MoneyKind, unknown>

/** "+" for money that has come in, also when an expense was paid back. */
export const signOf = ({ kind, amount }: Pick<LedgerEntry, 'kind' | 'amount'>) =>
  (kind === 'income') === Number(amount) >= 0 ? '+' : '-'

export function toLedgerEntry(record: FormRecord | FormRecordDetails): LedgerEntry {
  const field = readFields(record.data_object)
  const kind: MoneyKind = field('收支类型') === moneyKinds.income.name ? 'income' : 'expense'
  const { fields } = moneyLooks[kind]
  return {
    id: record.id,
    kind,
    name: field(fields.name),
    // The columns hold plain numbers, whatever was typed.
    amount: record[moneyKinds[kind].amount] || field(fields.amount) || '0',
    date: field(fields.date),
    // Older expenses name a supplier.
    party: field(fields.party) || (kind === 'expense' ? field('供应商') : ''),
    contract: kind === 'expense' ? field('合同名称') : '',
    account: record.ext5_str || field('交易账户'),
    category: categoryIn(field, kind),
    remark: field('备注'),
    files: filesIn(field),
    source: record.sz_source,
    changedBy: record.last_username,
    changedAt: record.updatetime_str,
  }
}

/** The form has a field for the categories of each kind, which hold the ids of the chosen ones. */
function categoryIn({ fields }: FieldReader, kind: MoneyKind): string {
  const choice = fields.find(
    (field): field is FieldOf<'动态下拉框'> =>
      field.type === '动态下拉框' &&
      field.title === '所属分类' &&
      field.showwhere === `收支类型|${moneyKinds[kind].name}`,
  )
  const main = choice?.arr?.find(({ id }) => sameId(id, choice.value))
  const small = main?.children?.find(({ id }) => sameId(id, choice?.value1))
  return [main?.title, small?.title].filter(Boolean).join(' / ')
}
