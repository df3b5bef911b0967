import type { RecordBadge } from '@/areas/records/recordBook'
import { BUYING, CANCELLED, NOT_OPEN, COMPLETED, IN_CHECK, REJECTED, WAITING } from '@/service/orderState'
import type { OrderCheck, OrderRow, OrderStatus, OrderType, WantedItem } from '@/service/types/purchaseOrder'

export const orderKinds: Record<OrderType, RecordBadge> = {
  0: { text: '合同采购', color: '#5b3ccc' },
  1: { text: '零星采购', color: '#30c6a6' },
}

const states: Record<OrderStatus, RecordBadge | undefined> = {
  [NOT_OPEN]: undefined,
  [WAITING]: { text: '待处理', color: '#ff7106' },
  [BUYING]: { text: '采购中', color: '#155ddd' },
  [COMPLETED]: { text: '已完成', color: '#019901' },
  [CANCELLED]: { text: '已取消', color: '#999999' },
}

const checks: Partial<Record<OrderCheck, RecordBadge>> = {
  [IN_CHECK]: { text: '审批中', color: '#ff7106' },
  [REJECTED]: { text: '拒绝', color: '#ff1d1d' },
}

/** How an order stands, with whoever has it in hand. While its approval is open or lost, that is what counts. */
export function orderState({ status, check_status, jbr }: Pick<OrderRow, 'status' | 'check_status' | 'jbr'>) {
  const { text = '', color = '' } = checks[check_status] ?? states[status] ?? {}
  return { text: `${text} ${jbr && `/${jbr}`}`.trim(), color }
}

/** Typed in by hand, or a material of the library. */
export const isTyped = ({ material_id }: Pick<WantedItem, 'material_id'>) => material_id === 0

export const itemKind = (item: Pick<WantedItem, 'material_id'>): RecordBadge =>
  isTyped(item) ? { text: '自定义', color: '#86b6ff' } : { text: '物料库', color: '#f89449' }
