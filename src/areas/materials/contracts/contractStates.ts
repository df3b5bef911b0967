import type { RecordBadge } from '@/areas/records/recordBook'

export const OPEN = 0
export const ENDED = 1
export const SETTLED = 2

/** By the column `check_status3`. */
export const contractStates: RecordBadge[] = [
  { text: '进行中', color: '#00ca1a' },
  { text: '已终止', color: '#ff9c00' },
  { text: '已结算', color: 'red' },
]

/** By the field 合同类型. */
export const contractTypes: Record<string, RecordBadge | undefined> = {
  固定总价: { text: '固定总价', color: '#5c43e1' },
  固定单价: { text: '固定单价', color: '#558ef3' },
  其他: { text: '其他', color: '#9d675d' },
}
