import type { SettlementFigures } from '@/service/types/settlement'

/** The steps of a final account. */
export const settlementSteps = ['待申报', '已送审', '审核通过']

type Figures = Pick<SettlementFigures, 'approval_time_str' | 'approval_price' | 'close_price'>

/** Counted from 0. The figures alone decide: an emptied one takes the account back. */
export function settlementStep({ approval_time_str, approval_price, close_price }: Figures): number {
  if (!approval_time_str || !approval_price) return 0
  return close_price ? 2 : 1
}

/** What the user is offered with the submitted figures and with the agreed price, at each step. */
export const settlementLinks = [
  { submitted: '填报', agreed: '' },
  { submitted: '修改', agreed: '填报' },
  { submitted: '', agreed: '修改' },
]
