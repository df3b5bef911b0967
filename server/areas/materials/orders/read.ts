/*
 * Answers requests for the list of a project's orders, for one order with all that is shown around
 * it, and for a single item. The list needs the right on the application, while an order and its
 * items go through orderWith, which also admits people involved in the order. Rows are filtered
 * and sorted in SQL; whom an order waits for is worked out afterwards from its stored flow. Fields
 * that serve only this work are taken out before the answer leaves.
 */
import { AGREED, COMPLETED, IN_CHECK, REJECTED, UNCHECKED, WAITING } from '../../../../src/service/orderState'
import type {
  OrderApprovalNode,
  OrderItem,
  OrderList,
  OrderRow,
  PurchaseOrder,
} from '../../../../src/service/types/purchaseOrder'
import { projectOf } from '../../../core/access'
import { stateOf } from '../../../core/changes'
import type { Database } from '../../../core/database'
import type { Call, CallOf } from '../../../core/family'
import { paged } from '../../../core/paging'
import { facesOf } from '../../../core/people'
import { refuse } from '../../../core/reply'
import { requireView } from '../../../core/rights'
import { showTime } from '../../../core/time'
import {
  deciders,
  hasAgreed,
  NOBODY,
  stateOf as stepState,
  waitsFor,
  type Flow,
  type Person,
} from '../../approvals/flow/flow'
import { shownLinkText } from '../../forms/links'
import { followOf } from '../../messages/follows'
import { readAbout } from '../../messages/marks'
import { formPurchaseAsOrder } from '../formPurchases/asOrder'
import { purchaseRule } from '../purchaseRule'
import { contractHead } from './contractHead'
import { presentFlow } from './approvalFlow'
import { APPLICATION, dueCheck, itemsOf, MATERIALS, orderWith, type StoredItem } from './order'

/** Pinned orders come first in every order. */
const sorts: Record<string, string> = { order_sn: 'o.order_sn desc', plan_time: 'o.plan_time, o.id' }

/**
 * Pending holds orders up to waiting for a buyer whose approval is absent or agreed; history holds
 * completed, cancelled and rejected ones. An order with status 4 and an agreed approval is thus in
 * history and not in pending, and one under approval is in neither as long as it isn't ended.
 */
export function listOrders(call: CallOf<'getPurchaseFormList'>): OrderList {
  const { db, params } = call
  const at = projectOf(call)
  const rights = requireView(call, at, APPLICATION)
  const status = params.text('status')
  // Beside a state it says nothing: orders are taken with and without an approval.
  const check = status && !params.number('check_status') ? '' : params.text('check_status')
  // The numbers ?1 to ?6 follow the order of values, so a new value belongs at the end. An empty
  // text or 0 switches its condition off. States arrive as text, and SQLite converts them for the
  // comparison with an integer column.
  const page = paged<Omit<OrderRow, 'jbr'> & { check_man_name: string; flow: string }>(db, params, {
    columns: `o.id, o.order_sn, o.type, o.status, o.check_status, o.top_time, o.plan_time as plan_time_str, o.flow,
      coalesce(u.username, '') as username, coalesce(u.avatar, '') as create_man_avatar,
      coalesce(b.username, '') as check_man_name,
      ${MATERIALS} as material_str`,
    from: `purchase_orders o left join users u on u.id = iif(o.made_by, o.made_by, o.create_man_id) left join users b on b.id = o.check_man_id
      where o.project_id = ?1 and (?2 = '' or o.status = ?2) and (?3 = '' or o.check_status = ?3)
        and (?4 = 0 or (o.status <= ${WAITING} and o.check_status in (${UNCHECKED}, ${AGREED})))
        and (?5 = 0 or o.status >= ${COMPLETED} or o.check_status = ${REJECTED})
        and (?6 = '' or instr(lower(o.order_sn), lower(?6)) or exists
          (select 1 from purchase_items where order_id = o.id and instr(lower(title), lower(?6))))`,
    order: `o.top_time > 0 desc, ${params.choice('order_key', sorts) ?? 'o.id desc'}`,
    values: [
      at.projectId,
      status,
      check,
      params.number('pending'),
      params.number('is_history'),
      params.text('keyword').trim(),
    ],
  })
  const data = page.data.map(({ flow, check_man_name, ...row }): OrderRow => {
    // Parsed only while an approval is under way, since orders without one keep an empty text that
    // is no JSON. In other states the buyer's name is shown.
    const approver = row.check_status === IN_CHECK ? handlerIn(db, JSON.parse(flow) as Flow) : ''
    return { ...row, jbr: approver || check_man_name }
  })
  return { ...page, data, ...rights }
}

/** Whose decision an approval waits for first. */
const handlerIn = (db: Database, flow: Flow): string => {
  // When nobody is waited for, 0 is looked up instead, and without a face for it the name is
  // empty.
  const [first = 0] = waitsFor(flow)
  return facesOf(db, [first]).get(first)?.username ?? ''
}

export function orderDetails(call: Call<'id'>): PurchaseOrder {
  const { db, user } = call
  const id = call.params.id('id')
  // An id that is no order may be a purchase entered through a form, which is then shown as an
  // order. If it is neither, orderWith refuses it.
  const isOrder = db.get('select 1 from purchase_orders where id = ?', id)
  const formPurchase = isOrder ? undefined : formPurchaseAsOrder(call, id)
  if (formPurchase) return formPurchase
  const order = orderWith(call, id)
  // Comes after orderWith, so that a refused caller leaves no trace.
  readAbout(call, order.id)
  const { flow, plan_time, sp_created_at, updated_at, updated_by: _, made_by, ...shown } = order
  // made_by is 0 until the order passes to a successor, so the name shown is that of whoever made
  // it: with made_by 7 and create_man_id 9 it is user 7.
  const faces = facesOf(db, [made_by || order.create_man_id, order.check_man_id, order.sp_create_man_id])
  const creator = faces.get(made_by || order.create_man_id)
  const buyer = faces.get(order.check_man_id)?.username ?? ''
  const submitter = faces.get(order.sp_create_man_id)
  const mobile = db.get<{ mobile: string | null }>(
    'select mobile from users where id = ?',
    order.create_man_id,
  )
  // The rule as it is now, which may differ from the flow the order carries from an earlier
  // submission.
  const rule = purchaseRule(db, { companyId: order.company_id, projectId: order.project_id })
  // The stored fields are spread first, so that form_object is replaced by its readable form
  // below.
  return {
    ...shown,
    contract_info: contractHead(db, order, order.contract_id),
    form_object: shownLinkText(call, order.form_object),
    plan_time_str: plan_time,
    material_info: itemsOf(db, order.id).map(shownItem),
    username: creator?.username ?? '',
    create_man_avatar: creator?.avatar ?? '',
    mobile: mobile?.mobile ?? '',
    check_man_name: buyer,
    jbr: (order.check_status === IN_CHECK && flow && handlerIn(db, flow)) || buyer,
    show_zsh: rule?.status === 1 ? 1 : 0,
    examine_user_group: flow ? nodesOf(db, presentFlow(db, order, flow)) : [],
    sp_create_username: submitter?.username ?? '',
    sp_create_avatar: submitter?.avatar ?? '',
    sp_create_time_str: sp_created_at ? showTime(sp_created_at) : '',
    user_check_id: dueCheck(db, order.id, user.id),
    force_id: followOf(db, user.id, order.id),
    updatetime: updated_at,
  }
}

/**
 * An item has no rights of its own: orderWith is called for its refusal alone, and its result
 * isn't needed.
 */
export function orderItem(call: Call<'id'>): OrderItem & { updatetime: number } {
  const item = call.db.get<StoredItem>('select * from purchase_items where id = ?', call.params.id('id'))
  if (!item) return refuse('该订单项不存在或已删除')
  orderWith(call, item.order_id)
  return { ...shownItem(item), updatetime: stateOf(call.db, item.id) }
}

const shownItem = ({ order_id: _, ...item }: StoredItem): OrderItem => item

/** The steps on which people decide; copies need no place here. */
function nodesOf(db: Database, flow: Flow): OrderApprovalNode[] {
  const steps = flow.steps.filter(({ type }) => type === 0)
  const everybody = steps.flatMap(({ people }) => people.flatMap(deciders))
  // One person can decide in several steps, so ids are made unique before the lookup.
  const faces = facesOf(db, [...new Set(everybody.map(({ user_id }) => user_id))])
  // A status other than 1 or 2, also a missing one, is shown as 0, not decided.
  const result = (status?: number): 0 | 1 | 2 => (status === 1 || status === 2 ? status : 0)
  // An agreement found by hasAgreed comes before the person's own status.
  const member = (person: Person): OrderApprovalNode['examine_user'][number] => ({
    username: person.user_id === NOBODY ? '暂无审批人' : (faces.get(person.user_id)?.username ?? ''),
    avatar: faces.get(person.user_id)?.avatar ?? '',
    status: hasAgreed(person) ? 1 : result(person.status),
    audit_time: person.at ? showTime(person.at) : '',
  })
  return steps.map((step) => ({
    name: step.name,
    approver_type: step.approver_type,
    status: result(stepState(flow, step)),
    examine_user: step.people.flatMap(deciders).map(member),
  }))
}
