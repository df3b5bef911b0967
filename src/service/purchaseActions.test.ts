/*
 * Checks which actions a purchase order offers to each person, and in which order they are listed.
 * `orderFor` builds an order whose buyer exists from status 2 on and whose `user_check_id` is
 * filled only for the approver during approval.
 */
import { expect, test } from 'vitest'
import { itemAction, purchaseActions } from './purchaseActions'
import type { OrderCheck, OrderStatus } from './types/purchaseOrder'

const [creator, buyer, submitter, approver, viewer] = [1, 2, 3, 4, 5]
const orderFor = (status: OrderStatus, check_status: OrderCheck, user: number) => ({
  status,
  check_status,
  create_man_id: creator,
  check_man_id: status >= 2 ? buyer : 0,
  sp_create_man_id: check_status ? submitter : 0,
  user_check_id: check_status === 1 && user === approver ? 77 : '',
})

// A row lists status, approval, then the expected actions per user; an empty text means none.
test.each<[status: OrderStatus, check: OrderCheck, offered: Record<number, string>]>([
  [0, 0, { [creator]: 'submit cancel edit', [viewer]: 'submit' }],
  [0, 1, { [creator]: 'cancel', [submitter]: 'withdraw', [approver]: 'reject agree', [viewer]: '' }],
  [0, 3, { [creator]: 'copy', [submitter]: '' }],
  [1, 0, { [creator]: 'submit cancel take edit', [viewer]: 'submit take' }],
  [1, 1, { [creator]: 'cancel', [submitter]: 'withdraw', [viewer]: '' }],
  [1, 2, { [creator]: 'cancel take edit', [submitter]: 'take', [approver]: 'take' }],
  [2, 0, { [creator]: 'cancel', [buyer]: 'giveBack complete', [viewer]: '' }],
  [2, 2, { [buyer]: 'giveBack complete', [submitter]: '' }],
  [3, 2, { [creator]: 'copy', [buyer]: '' }],
  [4, 0, { [creator]: 'restore', [buyer]: '' }],
])('an order in state %i with approval %i', (status, check, offered) => {
  // Object keys come back as text, so the user is passed as '2' against numeric ids in the order.
  for (const [user, actions] of Object.entries(offered)) {
    expect(purchaseActions(orderFor(status, check, Number(user)), user).join(' ')).toBe(actions)
  }
})

test('nobody is the buyer of an order that nobody has taken', () => {
  // An order's 0 and a missing user must not count as the same person.
  expect(purchaseActions({ ...orderFor(2, 0, 0), check_man_id: 0 }, undefined)).toEqual([])
})

test('the buyer enters what was bought, and everybody can correct it', () => {
  const order = orderFor(2, 0, buyer)
  expect([buyer, viewer].map((user) => itemAction(order, { purchase_num: '' }, user))).toEqual([
    'fill',
    undefined,
  ])
  // 0 is an entered quantity, unlike the empty text above.
  expect(itemAction(order, { purchase_num: 0 }, viewer)).toBe('correct')
  expect(itemAction(orderFor(3, 0, buyer), { purchase_num: 5 }, buyer)).toBeUndefined()
})
