import { plus, rounded, type Decimal } from './decimals'

interface Issued {
  待结费用?: unknown
}

/** The fee for one material that was issued. What is no number counts as 0. */
export const feeOf = ({ 待结费用 }: Issued): number => rounded((待结费用 ?? '') as Decimal)

export const sumOfFees = (rows: Issued[]): number => plus(...rows.map(feeOf))
