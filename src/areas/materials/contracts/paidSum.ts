import { ENDED, SETTLED } from '@/service/contractState'
import { plus } from '@/service/decimals'

/** The amount at the beginning of a text, which people also write as "1,200.80元"; 0 without one. */
export const amountIn = (text: string): number =>
  plus(/^[+-]?[\d,，]*\.?\d*/.exec(text.trim())![0].replace(/[,，]/g, ''))

export const paidSum = (amounts: string[]): number => plus(...amounts.map(amountIn))

/** Whether what was paid is within what the contract is worth. */
export function isWithin(paid: number, state: number, price: string, settlement: number): boolean {
  const agreed = amountIn(price)
  if (state === SETTLED) return paid <= settlement && paid <= agreed
  return state <= ENDED && paid < agreed
}
