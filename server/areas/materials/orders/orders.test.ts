/*
 * Sends requests as five users to one service that the whole suite shares, and checks the answers
 * and, here and there, the stored rows. An answer with code 1 was accepted; code 0 is a refusal,
 * with its reason in msg. Orders and the approval rule are cleared before each test, so an order
 * is open at once unless the test has called approve first. Rights are not reset between tests, so
 * whoever takes one away has to give it back.
 */
import { afterAll, beforeAll, beforeEach, expect, it, test } from 'vitest'
import type { SavedOrder } from '../../../../src/service/types/purchaseOrder'
import { startTestRecords, type Who } from '../../../testing/testRecords'

let service: Awaited<ReturnType<typeof startTestRecords>>
const ids = {} as Record<Who, number>

beforeAll(async () => {
  service = await startTestRecords()
  for (const who of ['boss', 'manager', 'neighbour', 'worker', 'other'] as const) {
    ids[who] = Number((await service.as(who, 'getUserInfo')).data.id)
  }
})
beforeEach(() => service.db.exec('delete from purchase_orders; delete from purchase_rules'))
afterAll(() => service.close())

const steel = { title: '螺纹钢', material_id: '', num: '2.5', unit: '吨', brand: '', item_remark: '' }

/**
 * The change is spread last and so wins over the defaults: an id in it edits that order instead of
 * making one, and a wrong value tries out a refusal. Type 1 is an order without a supply contract,
 * so the defaults need no contract_id.
 */
const save = (who: Who, change: Partial<Record<keyof SavedOrder, unknown>> = {}) =>
  service.as(who, 'savePurchaseForm', {
    type: 1,
    plan_time: '2027-02-01',
    remark: '',
    item: JSON.stringify([steel]),
    attachment: '[]',
    form_object: '[]',
    form_ids: '',
    ...(change as object),
  })
const order = async (who: Who = 'worker') => Number((await save(who)).data.id)
const details = async (id: number, who: Who = 'worker') =>
  (await service.as(who, 'getPurchaseFormInfo', { id })).data
/**
 * Moving to 1 restores a cancelled order; 2 takes it, 3 completes it and 4 cancels it.
 */
const move = (who: Who, id: number, status: 1 | 2 | 3 | 4) =>
  service.as(who, 'savePurchaseStatus', { id, status })

/** The manager and another member decide one after the other. */
async function approve(...steps: Who[][]) {
  // Each array of people is one step, and all of them have to agree before the next step begins.
  // For approve(['manager', 'other'], ['boss']) this gives two nodes with ext_id 1 and 2, the
  // first holding two user ids joined by a comma.
  const rule_node_arr = steps.map((people, place) => ({
    ext_id: place + 1,
    name: `第${place + 1}步`,
    type: 0,
    approver_type: 1,
    approver_user_ids: people.map((who) => ids[who]).join(),
  }))
  await service.as('manager', 'getPurchaseRuleNode', {
    template_rule_id: '',
    rule_node_arr: JSON.stringify(rule_node_arr),
  })
  // Status 1 puts the rule in force; a later test sends 0 to end that.
  const operate_arr = { status: 1, approver_null_type: 1, assign_user_id: '' }
  await service.as('manager', 'getPurchaseRuleOperation', { operate_arr: JSON.stringify(operate_arr) })
}
/**
 * Each approver has an id of his own for what is due from him, so the order is read as that person
 * first. When nothing is due the id is empty and the decision is refused, which is how a decision
 * out of turn is tested. Status 1 agrees, 2 rejects.
 */
const decide = async (who: Who, id: number, status: 1 | 2) =>
  service.as(who, 'purchaseCheck', { user_check_id: (await details(id, who)).user_check_id, status })

it('goes from its creator to a buyer, who enters what was bought and completes it', async () => {
  const id = await order()
  expect(await details(id)).toMatchObject({
    status: 1,
    show_zsh: 0,
    check_man_id: 0,
    order_sn: expect.stringMatching(/^CG\d{11}$/),
  })
  // Nobody has taken the order yet, so it can't be completed. Once the other member has taken it,
  // the manager comes too late in the same way.
  expect(await move('other', id, 3)).toMatchObject({ code: 0 })
  expect(await move('other', id, 2)).toMatchObject({ code: 1 })
  expect(await move('manager', id, 2)).toMatchObject({ code: 0, msg: '订单状态已变化，请核对最新状态' })
  const [item] = (await details(id)).material_info
  const purchase = {
    id: item!.id,
    purchase_num: '2.4',
    purchase_price: '3860.5',
    additional: '[{"name":"运费"}]',
  }
  // Making an order doesn't entitle the worker to enter what was bought; that is for the buyer who
  // has taken it.
  expect(await service.as('worker', 'savePurchaseOrderItem', purchase)).toMatchObject({ code: 0 })
  expect(
    await service.as('other', 'savePurchaseOrderItem', { ...purchase, purchase_num: '2吨' }),
  ).toMatchObject({
    msg: '请输入采购量',
  })
  expect(await service.as('other', 'savePurchaseOrderItem', purchase)).toMatchObject({ code: 1 })
  expect(await move('other', id, 3)).toMatchObject({ code: 1 })
  expect(await details(id)).toMatchObject({
    status: 3,
    check_man_id: ids.other,
    material_info: [{ material_id: 0, num: '2.5', purchase_num: '2.4', purchase_price: '3860.5' }],
  })
})

it('is approved step by step before anybody can take it', async () => {
  await approve(['manager', 'other'], ['boss'])
  const id = await order()
  expect(await details(id)).toMatchObject({ status: 0, check_status: 0, show_zsh: 1 })
  expect(await move('other', id, 2)).toMatchObject({ code: 0 })
  await service.as('worker', 'purchaseAddcheck', { id })
  // The newest message comes first, and get returns just that row. It names both people of the
  // first step but not the boss, whose step hasn't begun.
  const news = service.db.get('select text from messages where user_id = ? order by id desc', ids.manager)
  expect(news).toEqual({ text: '马超群提交了采购订单，待周志强、何俊杰审批' })
  expect(await move('worker', id, 4)).toMatchObject({ msg: '该订单正在审核中，暂无法接单' })
  // The boss decides in the second step, so nothing is due from him yet.
  expect(await decide('boss', id, 1)).toMatchObject({ code: 0 })

  await decide('other', id, 1)
  // His decision was used up by the line before, so a second one is refused. The step stays at 0
  // although he has agreed, because the manager hasn't.
  expect(await decide('other', id, 1)).toMatchObject({ code: 0 })
  expect((await details(id)).examine_user_group).toMatchObject([
    { status: 0, examine_user: [{ status: 0 }, { status: 1 }] },
    { status: 0 },
  ])
  await decide('manager', id, 1)
  expect(await details(id)).toMatchObject({ check_status: 1 })
  await decide('boss', id, 1)
  // The last agreement opens the order, from status 0 to 1. The submitter kept with it is the
  // worker who asked for the approval, not one of those who gave it.
  expect(await details(id)).toMatchObject({ status: 1, check_status: 2, sp_create_man_id: ids.worker })

  // What was agreed on can't be changed without another approval.
  expect(await save('worker', { id, remark: '改' })).toMatchObject({ code: 1 })
  expect(await details(id)).toMatchObject({ status: 0, check_status: 0, remark: '改' })
})

it('shows no approval of what it said before, also when it was changed while orders need none', async () => {
  await approve(['manager'])
  const id = await order()
  await service.as('worker', 'purchaseAddcheck', { id })
  await decide('manager', id, 1)
  const operate_arr = JSON.stringify({ status: 0, approver_null_type: 1, assign_user_id: '' })
  await service.as('manager', 'getPurchaseRuleOperation', { operate_arr })
  // Ending the rule leaves an agreement that was already given in place. It is the edit that
  // removes it, and since no rule is in force then, the order stays open instead of going back to
  // 0.
  expect(await details(id)).toMatchObject({ status: 1, check_status: 2 })
  await save('worker', { id, remark: '改' })
  expect(await details(id)).toMatchObject({ status: 1, check_status: 0 })
})

it('stands where it stood after a withdrawal, and is over after a rejection', async () => {
  // Made before the rule exists, the order is open already. This is why the withdrawal below has
  // to lead back to status 1 and not to 0.
  const id = await order()
  // He doesn't belong to the project department: he reads the order because he was asked.
  await approve(['neighbour'])
  await service.as('other', 'purchaseAddcheck', { id })
  // The worker made the order, but the other member submitted it, and only the submitter gets
  // through with the withdrawal here.
  expect(await service.as('worker', 'purchaseDelCheck', { id })).toMatchObject({ code: 0 })
  await service.as('other', 'purchaseDelCheck', { id })
  const unread = 'select text from messages where user_id = ? and record_id = ? and not is_read'
  // The neighbour hasn't opened the order, yet the request for his approval no longer counts as
  // unread: the news of the withdrawal is the one unread message left.
  expect(service.db.all(unread, ids.neighbour, id)).toEqual([{ text: '何俊杰撤销了采购订单的审批' }])
  expect(await details(id, 'neighbour')).toMatchObject({ status: 1, check_status: 0, user_check_id: '' })
  await service.as('other', 'purchaseAddcheck', { id })
  await decide('neighbour', id, 2)
  expect(await details(id)).toMatchObject({ status: 0, check_status: 3 })
  expect(await service.as('worker', 'purchaseAddcheck', { id })).toMatchObject({ code: 0 })
})

it('is completed by its buyer, also when he has lost his right on the application', async () => {
  const id = await order()
  await move('other', id, 2)
  service.grant('other', '采购订单', '')
  // The buyer may still act without the right, because orderWith lets him in while the order is
  // being bought. Completing it ends that, so his next look at the details brings no data.
  expect(await move('other', id, 3)).toMatchObject({ code: 1 })
  expect(await details(id, 'other')).toBeUndefined()
  // Later tests use the same service and need him to have his right again.
  service.grant('other', '采购订单', '2,0,3,5')
})

it('waits for any buyer again once it is restored', async () => {
  const id = await order()
  await move('other', id, 2)
  await move('worker', id, 4)
  // Cancelling keeps the buyer on the order; restoring it is what clears him.
  expect(await details(id)).toMatchObject({ status: 4, check_man_id: ids.other })
  await move('worker', id, 1)
  expect(await details(id)).toMatchObject({ status: 1, check_man_id: 0, jbr: '' })
})

it('cannot pass its approval by being cancelled and restored', async () => {
  await approve(['manager'])
  const id = await order()
  await move('worker', id, 4)
  await move('worker', id, 1)
  // Restoring leads back to 0, before approval, because a rule is in force. If it led to 1, as in
  // the test above, the order could be taken without anybody having agreed.
  expect(await details(id)).toMatchObject({ status: 0, check_status: 0 })
})

test('an item that was there keeps what was bought; its copy is new', async () => {
  const id = await order()
  const [item] = (await details(id)).material_info
  // Written straight into the table, because the order has no buyer who could enter it.
  service.db.run("update purchase_items set purchase_num = '3', additional = '[]' where id = ?", item!.id)
  // Three cases in one save: an item without an id, a known one, and the same id a second time.
  // The first use of the id keeps the row and its stored 3; the second becomes a new row, and the
  // 9 sent with it is ignored. A number of 0 counts as filled in and is kept as '0'.
  const items = [{ ...steel, num: 0 }, item, { ...item, purchase_num: '9' }]
  expect(await save('worker', { id, item: JSON.stringify(items) })).toMatchObject({ code: 1 })
  const saved = (await details(id)).material_info
  expect(saved.map(({ num, purchase_num }) => [num, purchase_num])).toEqual([
    ['0', ''],
    ['2.5', '3'],
    ['2.5', ''],
  ])
  expect(saved[1]!.id).toBe(item!.id)
})

test.each([
  [{ item: '[]' }, '请添加订单项'],
  [{ item: JSON.stringify([{ ...steel, num: '三' }]) }, '请填写数量'],
  [{ item: JSON.stringify([{ ...steel, unit: '' }]) }, '请输入单位'],
  [{ type: 0 }, '请选择供应合同'],
  [{ plan_time: '' }, '请选择计划进场时间'],
])('refuses %j', async (change, msg) => {
  expect(await save('worker', change)).toMatchObject({ code: 0, msg })
})

test('nothing new is ordered against a contract that has ended', async () => {
  const contract_id = await service.add('manager', '供应合同', { 合同名称: '钢材', 供应商: '宏盛' })
  const contract = { type: 0, contract_id }
  // Made while the contract still runs, so that the last line can show that such an order stays
  // editable after the end.
  const before = Number((await save('worker', contract)).data.id)
  await service.as('manager', 'yc_save', { id: contract_id, save_data: '[{"check_status3":1}]' })
  expect(await save('worker', contract)).toMatchObject({ code: 0, msg: '该供应合同已终止，不能采购下单' })
  // The same purchase entered through a form has to meet the same refusal. Its first field cites
  // the contract by id, since the name alone doesn't tie it to the record.
  const form = service.filled('合同采购', { 合同: '钢材', 计划进场时间: '2027-02-01' })
  Object.assign(form[0]!, { cite_id: String(contract_id) })
  expect(await service.saveFields('worker', form, { form_id: 53 })).toMatchObject({
    code: 0,
    msg: '该供应合同已终止，不能采购下单',
  })
  expect(await save('worker', { ...contract, id: before, remark: '加急' })).toMatchObject({ code: 1 })
})

test('a contract says that orders and payments refer to it', async () => {
  const contract_id = await service.add('worker', '供应合同', { 合同名称: '钢材' })
  const paid = { 收支类型: '支出', 收款对象: '合同支付', 合同名称: '钢材' }
  const cited = async () =>
    (await service.details('worker', contract_id)).cite_log?.map(({ form_title, count }) => [
      form_title,
      count,
    ])
  // A contract to which nothing refers yet has an empty list, not a missing one. Later there is
  // one entry for each form with its count, so two payments give a single line with 2.
  expect(await cited()).toEqual([])
  await save('worker', { type: 0, contract_id })
  await service.add('manager', '收支明细', paid, { ext4: contract_id })
  await service.add('manager', '收支明细', paid, { ext4: contract_id })
  expect(await cited()).toEqual([
    ['采购订单', 1],
    ['收支明细', 2],
  ])
})

test('every order is in exactly one of the lists, and pinned ones come first', async () => {
  const [waiting, bought, ended, rejected, checked] = [
    await order(),
    await order(),
    await order(),
    await order(),
    await order(),
  ]
  // Sets the states directly, without going through their steps. The flow has to be valid JSON,
  // because the list parses it for orders under approval and an empty text would throw.
  const set = (id: number, status: number, check_status: number) =>
    service.db.run(
      `update purchase_orders set status = ?, check_status = ?, flow = '{"status":0,"steps":[]}' where id = ?`,
      status,
      check_status,
      id,
    )
  set(bought, 2, 2)
  set(ended, 4, 2)
  set(rejected, 0, 3)
  set(checked, 0, 1)
  const next = await order()
  const idsIn = async (query: object) => {
    const { data } = await service.as('worker', 'getPurchaseFormList', { page: 1, pagesize: 15, ...query })
    return data.data.map((row) => row.id)
  }
  expect(await idsIn({ pending: 1 })).toEqual([next, waiting])
  // The order has check_status 2 and is found all the same, because a check_status of 0 beside a
  // status is dropped from the filter.
  expect(await idsIn({ status: 2, check_status: 0 })).toEqual([bought])
  expect(await idsIn({ check_status: 1 })).toEqual([checked])
  expect(await idsIn({ is_history: 1 })).toEqual([rejected, ended])
  await service.as('worker', 'savePurchaseSortTop', { id: waiting, top_time: 1 })
  // By number alone the later order would come first; the pin outranks the chosen sorting.
  expect(await idsIn({ pending: 1, order_key: 'order_sn' })).toEqual([waiting, next])
})
