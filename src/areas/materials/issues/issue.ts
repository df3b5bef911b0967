import { rowsIn, type FieldReader } from '@/areas/forms/readFields'
import { sumOfFees } from '@/service/issueFee'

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

export const totalFee = (field: FieldReader) => sumOfFees(rowsIn(field, '物资'))
