import { shownNumber } from '@/service/arithmetic'
import type { ApprovalControl } from '@/service/types/approvalControl'

/** What was typed, chosen or computed, as an application shows it. In the rows of a detail only what is there has a unit. */
export function filledText({ type, value }: ApprovalControl, inRow = false): string {
  if (Array.isArray(value)) return value.join()
  const shown = String((typeof value === 'number' ? shownNumber(value) : value) ?? '')
  const hasUnit = inRow ? type === 'money' && shown : type === 'money' || type === 'formula'
  return `${shown}${hasUnit ? '元' : ''}`
}
