/*
 * Takes records through their steps, which are saves with a `msg_type`, and checks which step is
 * allowed in which state and what a later edit leaves of it. `step` loads the record, adds the
 * changes and saves it again, while plain edits go through `saveFields` and single columns through
 * `yc_save` or `setRecord`. Within a test the order matters, because every accepted step changes
 * the state from which the next one starts. Refused steps stand in between to show that they leave
 * the state alone.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords, valueIn } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/** A step sends the whole record as its page has loaded it. */
async function step(id: number, msg_type: number, params: Record<string, string | number>, note = {}) {
  const { data_object, price1 } = await books.details('worker', id)
  const [first] = data_object
  // The note goes into the first field, which is part of `data_object`, so it's sent with the
  // rest. Without any fields it's dropped.
  Object.assign(first ?? {}, note)
  return books.as('worker', 'saveForm', {
    id,
    msg_type,
    price1,
    data_object: JSON.stringify(data_object),
    ...params,
  })
}

test('a visa sheet goes from draft to declared, approved and back to its start by an edit', async () => {
  const counts = async (check_status2: number | '') => {
    const { group_count, sum_price } = await books.list('worker', '签证单', {
      group_sum_type: 1,
      check_status2,
    })
    // Reduces the answer to pairs of state and count, followed by the sum of the first group.
    return [group_count?.map((group) => [group.check_status2, group.count]), sum_price?.[0]?.sum_sbj]
  }
  const id = await books.add('worker', '签证单', { 编号: 'QZ-1' }, { check_status2: 5 })
  expect(await counts('')).toEqual([[[5, 1]], 0])
  // A record in state 5 can't be stepped to 2. It leaves that state by the edit below, which sends
  // 1.
  expect(await step(id, 6, { check_status2: 2 })).toMatchObject({ code: 0 })

  const declared = books.filled('签证单', { 编号: 'QZ-1', 申报价: '8000' })
  await books.saveFields('worker', declared, { id, price1: 8000, check_status2: 1, price2: '' })
  // In state 1 the sum takes the declared price1, 8000. Once the record is in state 3 it takes the
  // approved price2, 7500.
  expect(await counts(1)).toEqual([[[1, 1]], 8000])

  expect(await step(id, 6, { check_status2: 3, price2: '' })).toMatchObject({
    code: 0,
    msg: '请输入审定金额',
  })
  // State 3 needs an amount that is a number, so a word is refused like an empty text. State 4
  // needs a reason instead, and 5 can't be reached by this step.
  expect(await step(id, 6, { check_status2: 3, price2: '七千' })).toMatchObject({ code: 0 })
  expect(await step(id, 6, { check_status2: 4, price2: '' })).toMatchObject({
    code: 0,
    msg: '请输入异常原因',
  })
  expect(await step(id, 6, { check_status2: 5, price2: '' })).toMatchObject({ code: 0 })
  expect(await step(id, 6, { check_status2: 3, price2: 7500 }, { explain: '按实结算' })).toMatchObject({
    code: 1,
  })
  expect(await counts(3)).toEqual([[[3, 1]], 7500])
  const approved = await books.details('worker', id)
  expect(approved).toMatchObject({ check_status2: 3, price1: '8000', price2: '7500' })
  expect(approved.data_object[0]).toMatchObject({ explain: '按实结算' })

  // The edit sends the approved state and amount along, but both are overruled: the state falls
  // back to 1 and price2 is emptied, so the sheet has to be approved again.
  await books.saveFields('worker', declared, { id, price1: 8000, price2: 7500, check_status2: 3 })
  expect(await books.details('worker', id)).toMatchObject({ check_status2: 1, price2: '' })
})

test('a payment is approved once, keeps its approval through an edit, and loses it when it is revoked', async () => {
  const id = await books.add('worker', '工程款报审', { 申报金额: '500' }, { price1: 500, check_status: 1 })
  // The state sent on adding is ignored; a payment starts at 0 and reaches 1 by the approval.
  expect(await books.details('worker', id)).toMatchObject({ check_status: 0 })

  const approval = { check_status: 1, price2: 450, ext1: '2026-03-05', ext3: '已核' }
  expect(await step(id, 5, { ...approval, ext1: '' })).toMatchObject({ code: 0, msg: '请选择审定时间' })
  expect(await step(id, 5, { ...approval, price2: '' })).toMatchObject({ code: 0, msg: '请输入审定金额' })
  expect(await step(id, 5, approval)).toMatchObject({ code: 1 })
  // The payment is in state 1 by now, so a second approval can't replace the 450 by 1.
  expect(await step(id, 5, { ...approval, price2: 1 })).toMatchObject({ code: 0 })

  const fields = books.filled('工程款报审', { 申报金额: '600' })
  // The form sends the columns of the approval empty. They are kept, while the declared amount
  // does change from 500 to 600.
  await books.saveFields('worker', fields, { id, price1: 600, price2: '', check_status: '', ext1: '' })
  const approved = { check_status: 1, price1: '600', price2: '450', ext1: '2026-03-05', ext3: '已核' }
  expect(await books.details('worker', id)).toMatchObject(approved)
  expect((await books.list('worker', '工程款报审', { group_sum_type: 2 })).sum_price).toEqual([
    { check_status: 1, sum_price_1: 600, sum_price_2: 450 },
  ])

  // Revoking empties the columns that it sends. ext3 isn't among them and keeps its text.
  expect(await step(id, 7, { check_status: 0, price2: '', ext1: '' })).toMatchObject({ code: 1 })
  expect(await books.details('worker', id)).toMatchObject({
    check_status: 0,
    price2: '',
    ext1: '',
    ext3: '已核',
  })
  // The state is 0 again, so there is nothing left to revoke.
  expect(await step(id, 7, {})).toMatchObject({ code: 0 })
})

test('the cost of a design change is entered on its page and stays through an edit', async () => {
  const id = await books.add('worker', '设计变更单', { 编号: 'BG-1', 主题: '加梁' }, { cost_num: '' })
  // ext4 and ext5 weren't sent; they are filled from the fields 编号 and 主题.
  expect(await books.details('worker', id)).toMatchObject({ cost_num: '', ext4: 'BG-1', ext5: '加梁' })
  expect(await step(id, 8, { cost_num: '' })).toMatchObject({ code: 0 })
  // A change can make the work cheaper, so a negative cost is allowed while an empty one isn't.
  expect(await step(id, 8, { cost_num: '-800.5' })).toMatchObject({ code: 1 })
  expect((await books.list('worker', '设计变更单', { sum_value: 'cost_num' })).sum_num).toBe(-800.5)

  // Somebody who had the form open before the cost was entered saves it now.
  await books.saveFields('worker', books.filled('设计变更单', { 编号: 'BG-2' }), { id, cost_num: '' })
  const { cost_num, data_object } = await books.details('worker', id)
  expect(cost_num).toBe('-800.5')
  // The cost stands in two places, the column and `addPrice` of the first field. The edit replaces
  // the fields, so the cost has to be put into the new ones again.
  expect(data_object[0]).toMatchObject({ value: 'BG-2', addPrice: '-800.5' })
})

test('a step keeps what others have changed meanwhile, and is no way around the pages', async () => {
  const id = await books.add('worker', '设计变更单', { 编号: 'BG-3', 详情: '旧' })
  const stale = JSON.stringify((await books.details('worker', id)).data_object)
  await books.saveFields('worker', books.filled('设计变更单', { 编号: 'BG-3', 详情: '新' }), { id })
  // `stale` still holds the old text. The step takes over the cost but not these fields, or it
  // would undo the edit made in between.
  await books.as('worker', 'saveForm', { id, msg_type: 8, cost_num: 10, data_object: stale })
  expect(valueIn((await books.details('worker', id)).data_object, '详情')).toBe('新')

  // Step 5 belongs to payments, and a design change can't be taken through it.
  expect(
    await books.as('worker', 'saveForm', { id, msg_type: 5, price2: 1, ext1: '2026-01-01' }),
  ).toMatchObject({
    code: 0,
  })
  const payment = await books.add('worker', '工程款报审', { 申报金额: '500' }, { price1: 500 })
  const save_data = JSON.stringify([{ check_status: 1 }, { price2: 500 }])
  // Writing the state and amount as single columns would pass by the checks of the approval, so
  // it's refused for a title that has one.
  expect(await books.as('worker', 'yc_save', { id: payment, save_data })).toMatchObject({
    code: 0,
  })
  expect(await books.details('worker', payment)).toMatchObject({ check_status: 0, price2: '' })
})

test('pages write single columns of records without a procedure', async () => {
  const id = await books.add('worker', '供应合同', { 合同名称: '钢材' }, { check_status3: '' })
  // Each object in the list names one column. With `is_check` the caller is also noted in
  // `check_man`.
  const save_data = JSON.stringify([{ check_status3: 2 }, { ext4: '1200.80' }])
  expect(await books.as('worker', 'yc_save', { id, save_data, is_check: 1 })).toMatchObject({
    code: 1,
  })
  expect(await books.details('worker', id)).toMatchObject({
    check_status3: 2,
    ext4: '1200.80',
    check_man: '马超群',
  })

  // An edit sends these columns empty because the form knows nothing of them, and that must not
  // wipe what another page has written.
  await books.saveFields('worker', books.filled('供应合同', { 合同名称: '钢材二' }), {
    id,
    ext4: '',
    check_status3: '',
  })
  expect(await books.details('worker', id)).toMatchObject({ check_status3: 2, ext4: '1200.80' })
  // `created_by` isn't a column that pages may write, so the call is refused whatever the value.
  const password = { form_data_id: id, field: 'created_by', value: 1 }
  expect(await books.as('worker', 'setRecord', password)).toMatchObject({ code: 0 })
})
