import type { RecordBadge } from '../records/recordBook'

/** By its rating 待确认: its name was noted in passing, and the rest is still to come. */
export const isPending = ({ check_status2 }: { check_status2: number }) => Number(check_status2) === 5

/** Whatever isn't normal is blacklisted: by the rating, or on the supplier's page. */
export const isBlacklisted = (check_status: number) => Number(check_status) !== 0

export const supplierState = (check_status: number): RecordBadge =>
  isBlacklisted(check_status) ? { text: '黑名单', color: '#ff1d1d' } : { text: '正常', color: '#019901' }
