/*
 * Gives a supplier a red badge when his `check_status` counts as blacklisted, otherwise green.
 */
import type { RecordBadge } from '../records/recordBook'
import { isBlacklisted } from '@/service/supplierStanding'

export const supplierState = (check_status: number): RecordBadge =>
  isBlacklisted({ check_status }) ? { text: '黑名单', color: '#ff1d1d' } : { text: '正常', color: '#019901' }
