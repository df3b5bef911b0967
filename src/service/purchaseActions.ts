/*
 * Decides which actions a purchase order offers to a user. purchaseActions turns the user's id
 * into parts and the order's two states into numbers, then filters one table of rules with them;
 * itemAction builds on that result for a single item. Nothing here keeps state or changes an
 * order.
 */
import {
  AGREED,
  BUYING,
  CANCELLED,
  NOT_OPEN,
  COMPLETED,
  IN_CHECK,
  REJECTED,
  UNCHECKED,
  WAITING,
} from './orderState'
import { sameId } from './reply'
import type { UserId } from './types/personIds'
import type { OrderItem, OrderState, OrderStatus } from './types/purchaseOrder'

export type OrderAction =
  | 'submit'
  | 'giveBack'
  | 'complete'
  | 'reject'
  | 'agree'
  | 'restore'
  | 'copy'
  | 'cancel'
  | 'withdraw'
  | 'take'
  | 'edit'

export type ItemAction = 'fill' | 'correct'

interface Part {
  isCreator: boolean
  isBuyer: boolean
  isSubmitter: boolean
  isApprover: boolean
}

type Rule = (order: Pick<OrderState, 'status' | 'check_status'>, part: Part) => boolean

/** When an action is offered, and to whom; in the order in which pages show them. */
const rules: Record<OrderAction, Rule> = {
  // No part is asked for, so the user doesn't matter here; the comparison by size relies on the
  // order of the status numbers.
  submit: ({ status, check_status }) => status <= WAITING && check_status === UNCHECKED,
  giveBack: ({ status }, { isBuyer }) => isBuyer && status === BUYING,
  complete: ({ status }, { isBuyer }) => isBuyer && status === BUYING,
  reject: ({ check_status }, { isApprover }) => isApprover && check_status !== UNCHECKED,
  agree: ({ check_status }, { isApprover }) => isApprover && check_status !== UNCHECKED,
  restore: ({ status }, { isCreator }) => isCreator && status === CANCELLED,
  copy: ({ status, check_status }, { isCreator }) =>
    isCreator && (status === COMPLETED || (status === NOT_OPEN && check_status === REJECTED)),
  cancel: ({ status, check_status }, { isCreator }) =>
    isCreator && status <= BUYING && check_status !== REJECTED,
  withdraw: ({ status, check_status }, { isSubmitter }) =>
    isSubmitter && check_status === IN_CHECK && status < COMPLETED,
  take: ({ status, check_status }) =>
    status === WAITING && (check_status === UNCHECKED || check_status === AGREED),
  // A creator whose order is NOT_OPEN and REJECTED gets 'copy' instead of this.
  edit: ({ status, check_status }, { isCreator }) =>
    isCreator &&
    check_status !== IN_CHECK &&
    (status === WAITING || (status === NOT_OPEN && check_status === UNCHECKED)),
}

/** What an order becomes. While it is being approved the service refuses these. */
export const statusAfter = {
  take: BUYING,
  giveBack: WAITING,
  complete: COMPLETED,
  cancel: CANCELLED,
  restore: WAITING,
} as const satisfies Partial<Record<OrderAction, OrderStatus>>

export type StatusAction = keyof typeof statusAfter

/** What an order offers to somebody: the one rule for its page and for the service. */
export function purchaseActions(
  order: OrderState & { isForm?: boolean },
  user: UserId | undefined,
): OrderAction[] {
  if (order.isForm) return []
  // sameId takes null, undefined and '' for equal, so without the check of the user an unknown one
  // would match an order that has no buyer.
  const is = (person: UserId) => Boolean(Number(user)) && sameId(person, user)
  // isApprover doesn't compare ids with the user: a user_check_id other than 0 is enough.
  const part: Part = {
    isCreator: is(order.create_man_id),
    isBuyer: is(order.check_man_id),
    isSubmitter: is(order.sp_create_man_id),
    isApprover: Boolean(Number(order.user_check_id)),
  }
  // The rules compare strictly, so a state in text form would fail them without this.
  const state = { status: Number(order.status), check_status: Number(order.check_status) } as typeof order
  return (Object.keys(rules) as OrderAction[]).filter((action) => rules[action](state, part))
}

/** What can be done with the purchase of one item: the buyer enters it, everybody can correct it. */
export function itemAction(
  order: Parameters<typeof purchaseActions>[0],
  { purchase_num }: Pick<OrderItem, 'purchase_num'>,
  user: UserId | undefined,
): ItemAction | undefined {
  if (order.isForm || Number(order.status) !== BUYING) return
  if (purchase_num !== '') return 'correct'
  // 'complete' has just the condition needed here, the buyer while the order is BUYING; changing
  // that rule also changes who may fill in an item.
  return purchaseActions(order, user).includes('complete') ? 'fill' : undefined
}
