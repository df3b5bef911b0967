import { AGREED, CANCELLED, NOT_OPEN, IN_CHECK, UNCHECKED, WAITING } from '../../../../src/service/orderState'
import { purchaseActions, statusAfter, type StatusAction } from '../../../../src/service/purchaseActions'
import type { Workspace } from '../../../core/access'
import { requireLatest } from '../../../core/changes'
import type { Author, Call, CallOf } from '../../../core/family'
import { done, refuse, type Reply } from '../../../core/reply'
import { now } from '../../../core/time'
import { findOrder, noteDeed, orderWith, type StoredOrder } from './order'
import { isApproved, UNDER_APPROVAL, update } from './write'

const deeds: Record<StatusAction, string> = {
  take: '接取了采购订单',
  giveBack: '取消了采购',
  complete: '完成了采购',
  cancel: '取消了采购订单',
  restore: '恢复了采购订单',
}

export function changeStatus(call: CallOf<'savePurchaseStatus'>): Reply {
  const order = orderWith(call, call.params.id('id'))
  if (order.check_status === IN_CHECK) refuse(UNDER_APPROVAL)
  // Whoever takes an order takes what he has seen.
  requireLatest(call, order)
  moveOrder(call, order, actionFor(order, call.params.number('status')), now())
  return done('操作成功')
}

/** A call says what the order becomes. */
function actionFor({ status }: StoredOrder, wanted: number): StatusAction {
  if (wanted === WAITING) return status === CANCELLED ? 'restore' : 'giveBack'
  const actions = ['take', 'complete', 'cancel'] as const
  return actions.find((action) => statusAfter[action] === wanted) ?? refuse('没有此操作')
}

/** Whoever looks at an older state of the order is told that it has moved on. */
export function moveOrder(
  { db, user }: Pick<Call, 'db' | 'user'>,
  order: StoredOrder,
  action: StatusAction,
  at: number,
): void {
  if (!purchaseActions({ ...order, user_check_id: '' }, user.id).includes(action)) {
    refuse('订单状态已变化，请核对最新状态')
  }
  // Cancelling and restoring an order is no way around its approval.
  const mustPass = action === 'restore' && order.check_status !== AGREED && isApproved(db, order)
  const buyer = { take: user.id, giveBack: 0, restore: 0 } as Partial<Record<StatusAction, number>>
  update(db, order.id, {
    status: mustPass ? NOT_OPEN : statusAfter[action],
    check_man_id: buyer[action] ?? order.check_man_id,
  })
  noteDeed({ db, user }, order, deeds[action], [order.create_man_id, order.check_man_id], at)
}

/** Once orders aren't approved any more, those that nobody has submitted wait for a buyer at once. */
export function openOrders(
  call: Author,
  { companyId, projectId }: Pick<Workspace, 'companyId' | 'projectId'>,
) {
  const waiting = call.db.all<{ id: number }>(
    `select id from purchase_orders
     where company_id = ? and project_id = ? and status = ${NOT_OPEN} and check_status = ${UNCHECKED}`,
    companyId,
    projectId,
  )
  for (const { id } of waiting) {
    update(call.db, id, { status: WAITING })
    const order = findOrder(call.db, id)!
    noteDeed(call, order, '停用了采购订单审批，订单可直接接单', [order.create_man_id], now())
  }
}

/** For everybody who sees the list. */
export function pinOrder(call: CallOf<'savePurchaseSortTop'>): Reply {
  const order = orderWith(call, call.params.id('id'))
  const isPinned = call.params.number('top_time') > 0
  update(call.db, order.id, { top_time: isPinned ? now() : 0 })
  return done(isPinned ? '置顶成功' : '已取消置顶')
}
