import { plus } from '@/service/decimals'

interface Limits {
  limit: number | string
  /** Said of a text that is no quantity. */
  missing: string
  tooMuch: string
  mayBeZero?: boolean
}

/** What is wrong with a quantity that was typed; undefined when it can be taken. */
export function quantityFault(text: string, limits: Limits): string | undefined {
  const { limit, missing, tooMuch, mayBeZero } = limits
  // Anything else that JavaScript takes for a number, such as "0x10", is a slip.
  if (!/^\d*\.?\d+$|^\d+\.$/.test(text.trim())) return missing
  const typed = Number(text)
  if (!typed && !mayBeZero) return missing
  return plus(limit, -typed) < 0 ? tooMuch : undefined
}
