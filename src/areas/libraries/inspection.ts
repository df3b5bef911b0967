import type { RecordBadge } from '../records/recordBook'

const DAY = 86_400_000
const SOON = 30

/** Whether a device's inspection is overdue or due within a month; nothing for a device without a date. */
export function inspectionState(next: string, now = Date.now()): RecordBadge | undefined {
  const due = Date.parse(next)
  if (now > due) return { text: '年检过期', color: '#ff1d1d' }
  if (Math.floor((due - now) / DAY) <= SOON) return { text: '年检即将过期', color: '#ff6c00' }
  return undefined
}
