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
  submit: ({ status, check_status }) => status <= 1 && check_status === 0,
  giveBack: ({ status }, { isBuyer }) => isBuyer && status === 2,
  complete: ({ status }, { isBuyer }) => isBuyer && status === 2,
  reject: ({ check_status }, { isApprover }) => isApprover && check_status !== 0,
  agree: ({ check_status }, { isApprover }) => isApprover && check_status !== 0,
  restore: ({ status }, { isCreator }) => isCreator && status === 4,
  copy: ({ status, check_status }, { isCreator }) =>
    isCreator && (status === 3 || (status === 0 && check_status === 3)),
  cancel: ({ status, check_status }, { isCreator }) => isCreator && status <= 2 && check_status !== 3,
  withdraw: ({ status, check_status }, { isSubmitter }) => isSubmitter && check_status === 1 && status < 3,
  take: ({ status, check_status }) => status === 1 && (check_status === 0 || check_status === 2),
  edit: ({ status, check_status }, { isCreator }) =>
    isCreator && (status === 1 || (status === 0 && check_status === 0)),
}

/** What an order becomes. While it is being approved the service refuses these. */
export const statusAfter = {
  take: 2,
  giveBack: 1,
  complete: 3,
  cancel: 4,
  restore: 1,
} as const satisfies Partial<Record<OrderAction, OrderStatus>>

export type StatusAction = keyof typeof statusAfter

/** What an order offers to somebody: the one rule for its page and for the service. */
export function purchaseActions(
  order: OrderState & { isForm?: boolean },
  user: UserId | undefined,
): OrderAction[] {
  if (order.isForm) return []
  const is = (person: UserId) => Boolean(Number(user)) && sameId(person, user)
  const part: Part = {
    isCreator: is(order.create_man_id),
    isBuyer: is(order.check_man_id),
    isSubmitter: is(order.sp_create_man_id),
    isApprover: Boolean(Number(order.user_check_id)),
  }
  const state = { status: Number(order.status), check_status: Number(order.check_status) } as typeof order
  return (Object.keys(rules) as OrderAction[]).filter((action) => rules[action](state, part))
}

/** What can be done with the purchase of one item: the buyer enters it, everybody can correct it. */
export function itemAction(
  order: Parameters<typeof purchaseActions>[0],
  { purchase_num }: Pick<OrderItem, 'purchase_num'>,
  user: UserId | undefined,
): ItemAction | undefined {
  if (order.isForm || Number(order.status) !== 2) return
  if (purchase_num !== '') return 'correct'
  return purchaseActions(order, user).includes('complete') ? 'fill' : undefined
}
