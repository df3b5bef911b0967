import { ENDED, SETTLED } from '@/service/contractState'

/** The whole number at the beginning of a text: what a contract's page counts with, and shows. */
export function wholeNumber(text: string | number): number | undefined {
  const number = parseInt(String(text), 10)
  return Number.isNaN(number) ? undefined : number
}

export const paidSum = (amounts: string[]): number =>
  amounts.reduce((sum, amount) => sum + (wholeNumber(amount) ?? 0), 0)

/** Whether what was paid is within what the contract is worth. */
export function isWithin(paid: number, state: number, price: string, settlement: number): boolean {
  const agreed = Number(price) || 0
  if (state === SETTLED) return paid <= settlement && paid <= agreed
  return state <= ENDED && paid < agreed
}
