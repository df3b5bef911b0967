/*
 * Takes an order through its approval: submitting builds a flow from the purchase rule, deciding
 * or withdrawing changes it. Submitting and deciding meet in moveOn, which replaces absent people,
 * stores the flow with the matching order state and tells those concerned. The flow is kept as
 * JSON on the order, while purchase_checks holds a row for each decision that is due; follow
 * brings these rows in line and has to run whenever the flow changes.
 */
import { AGREED, NOT_OPEN, IN_CHECK, REJECTED, UNCHECKED, WAITING } from '../../../../src/service/orderState'
import { purchaseActions } from '../../../../src/service/purchaseActions'
import type { Database } from '../../../core/database'
import type { Author, CallOf } from '../../../core/family'
import { nextId } from '../../../core/ids'
import { facesOf } from '../../../core/people'
import { done, refuse, type Reply } from '../../../core/reply'
import { now } from '../../../core/time'
import { decide, start, withdraw } from '../../approvals/flow/decide'
import { copiedTo, currentStep, waitsFor, type Flow } from '../../approvals/flow/flow'
import { stepsFor } from '../../approvals/rules/steps'
import { whenNobodyIn } from '../../approvals/rules/substitutes'
import { purchaseRule } from '../purchaseRule'
import { readAbout } from '../../messages/marks'
import { presentFlow } from './approvalFlow'
import { dueCheck, findOrder, noteDeed, orderWith, type StoredOrder } from './order'
import { isApproved, update } from './write'

/**
 * Used wherever the caller acts on a state that no longer holds, such as a decision that is no
 * longer due.
 */
const MOVED_ON = '该订单的审批状态已变化，请核对最新状态'

export function submitOrder(call: CallOf<'purchaseAddcheck'>): Reply {
  startApproval(call, orderWith(call, call.params.id('id')), now())
  return done('已提交审批')
}

export function withdrawApproval(call: CallOf<'purchaseDelCheck'>): Reply {
  const order = orderWith(call, call.params.id('id'))
  if (!isOffered(call, order, 'withdraw') || !order.flow) refuse(MOVED_ON)
  // Taken before the withdrawal, from the flow that is still waiting, so that these people can be
  // told.
  const told = waitsFor(order.flow)
  const flow = withdraw(order.flow)
  follow(call.db, order.id, flow)
  // The order stands where it stood before, unless no approval is wanted any more.
  const status = isApproved(call.db, order) ? order.status : WAITING
  // Whoever was asked can still read it.
  update(call.db, order.id, { status, check_status: UNCHECKED, flow: JSON.stringify(flow) })
  noteDeed(call, order, '撤销了采购订单的审批', told, now())
  return done('已撤销审批')
}

export function decideOnOrder(call: CallOf<'purchaseCheck'>): Reply {
  const { db, params, user } = call
  // The check must belong to the caller. Its row is deleted once the decision is past, so a page
  // left open ends in the refusal below.
  const check = db.get<{ order_id: number }>(
    'select order_id from purchase_checks where id = ? and user_id = ?',
    params.id('user_check_id'),
    user.id,
  )
  if (!check) return refuse(MOVED_ON)
  const order = orderWith(call, check.order_id)
  const status = params.number('status')
  if (status !== 1 && status !== 2) return refuse('没有此操作')
  checkOrder(call, order, status, now())
  return done('操作成功')
}

/**
 * Asks the same rules that say which actions an order offers. A stored order doesn't know the
 * caller's due check, so it is added first.
 */
const isOffered = ({ db, user }: Author, order: StoredOrder, action: 'submit' | 'withdraw') =>
  purchaseActions({ ...order, user_check_id: dueCheck(db, order.id, user.id) }, user.id).includes(action)

/** Sends an order on the way that the rule of its project department says now. */
export function startApproval({ db, user }: Author, order: StoredOrder, at: number): void {
  if (!isOffered({ db, user }, order, 'submit')) refuse(MOVED_ON)
  const { company_id: companyId, project_id: projectId } = order
  const rule = purchaseRule(db, { companyId, projectId })
  // A missing rule and one that is switched off are refused alike.
  if (rule?.status !== 1) return refuse('采购订单审批功能未启用')
  const whenNobody = whenNobodyIn(rule)
  // A node can yield several steps or none, and each is given the rule's answer for the case that
  // nobody is found.
  const steps = rule.nodes.flatMap((node) => stepsFor(db, order, { ...node, whenNobody }, user.id))
  // At least one step of type 0 is needed; steps of other types alone are refused.
  if (!steps.some(({ type }) => type === 0)) refuse('请先设置采购订单的审批流程')
  const flow = start(steps, at)
  // Keeps who submitted and when, which need not be the person who made the order.
  update(db, order.id, { sp_create_man_id: user.id, sp_created_at: at })
  moveOn({ db, user }, order, flow, '提交了采购订单', at)
}

export function checkOrder({ db, user }: Author, order: StoredOrder, status: 1 | 2, at: number): void {
  if (!order.flow) return refuse(MOVED_ON)
  const deed = status === 1 ? '同意了采购订单' : '驳回了采购订单'
  moveOn({ db, user }, order, decide(order.flow, user.id, { status }, at), deed, at)
}

/** An order that has passed can be taken; a rejected one can only be copied. */
export function moveOn(
  { db, user }: Author,
  order: StoredOrder,
  moved: Flow,
  deed: string,
  at: number,
): void {
  // Done at every move, as someone may have left since the flow was last stored.
  const flow = presentFlow(db, order, moved, at)
  // Keyed by the status of the flow. With 0 and 6 the order's own status stays as it is; agreement
  // sets it to waiting and rejection to not open.
  const outcome = {
    0: { check_status: IN_CHECK },
    1: { check_status: AGREED, status: WAITING },
    2: { check_status: REJECTED, status: NOT_OPEN },
    6: { check_status: UNCHECKED },
  } as const
  update(db, order.id, { ...outcome[flow.status], flow: JSON.stringify(flow) })
  const due = follow(db, order.id, flow)
  // One text for all who hear of it.
  const names = [...facesOf(db, due).values()].map(({ username }) => username)
  // With two people newly due, the text ends in “，待甲、乙审批”; with nobody, nothing is added.
  const next = names.length ? `，待${names.join('、')}审批` : ''
  // While the flow runs, only those whose decision is now due are told. Its end also reaches the
  // maker and the submitter, and an agreement those who get a copy.
  const ended = flow.status === 0 ? [] : [order.create_man_id, order.sp_create_man_id]
  const copied = flow.status === 1 ? copiedTo(flow) : []
  // The order is read again because the updates above have changed its row.
  noteDeed({ db, user }, findOrder(db, order.id)!, deed + next, [...due, ...ended, ...copied], at)
}

/** Keeps which decisions are due. One that stays due keeps its id, so that nobody's open page grows old by it. */
function follow(db: Database, orderId: number, flow: Flow): number[] {
  // Step 0 stands for a flow without a current step.
  const step = currentStep(flow)?.id ?? 0
  const people = waitsFor(flow)
  // Moving from one step to the next deletes all rows of the former; within a step, only those of
  // people no longer waited for. The list is bound as one JSON value, so its length doesn't
  // matter.
  const past = db.all<{ user_id: number }>(
    `delete from purchase_checks
     where order_id = ? and (step <> ? or user_id not in (select value from json_each(?))) returning user_id`,
    orderId,
    step,
    JSON.stringify(people),
  )
  for (const { user_id } of past) readAbout({ db, user: { id: user_id } }, orderId)
  // Someone who already has a row causes a conflict, and the insert leaves that row and its id
  // alone. What run returns decides who is passed on as newly due.
  return people.filter((userId) =>
    db.run(
      'insert into purchase_checks (id, order_id, step, user_id) values (?, ?, ?, ?) on conflict do nothing',
      nextId(db),
      orderId,
      step,
      userId,
    ),
  )
}
