import { asText } from '@/areas/forms/fieldValues'
import { rowsIn, type FieldReader } from '@/areas/forms/readFields'
import { plus } from '@/service/decimals'
import type { FormRow } from '@/service/types/formField'

/** How the fee for issued material is settled, and whether money comes in by it. */
export const settlementMethods = {
  从工程款中扣除: false,
  微信收款: true,
  支付宝收款: true,
  银行卡收款: true,
  免收款: false,
}
export type SettlementMethod = keyof typeof settlementMethods

export const isCollected = (method: string) => settlementMethods[method as SettlementMethod] ?? true

/** What a text that is no number says counts as 0. */
export const feeOf = (row: FormRow) => plus(asText(row.待结费用))
export const totalFee = (field: FieldReader) => plus(...rowsIn(field, '物资').map(feeOf))
