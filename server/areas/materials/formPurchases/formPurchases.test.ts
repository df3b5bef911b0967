/*
 * Tests purchases kept as form records from end to end: creating the record, entering what was
 * bought, and reading it back raw, in the list and as an order. A second test makes sure that
 * other records are turned away.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { newEntry } from '../../../../src/areas/materials/formPurchases/entries'
import { startTestRecords } from '../../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

test('a purchase kept as a form is completed with what was bought, and reads as an order', async () => {
  const row = { '名称/规格': '水泥', 需求数量: '30', form_unit: '吨', id: 7 }
  const id = await books.add('worker', '零星采购', { 计划进场时间: '2027-02-01', 订单项: [row] })
  // Before anything is entered the answer is an empty text, not an error.
  expect((await books.as('worker', 'getPurchase', { form_data_id: id })).data).toBe('')

  const entry = newEntry(row)
  // Opens the second extra, which is the tax, so exactly this one must come out with `show: true`
  // below.
  entry.showBtns[1] = false
  Object.assign(entry.form, { num: '28', htprice: '430', taxPrice: '13' })
  const purchase = { form_data_id: id, data: JSON.stringify([entry]), check_status: 2, check_status2: '' }
  expect(await books.as('worker', 'getInputPurchase', purchase)).toMatchObject({ code: 1 })
  // Parsing and writing the list again on the server must not change the text that was sent.
  expect((await books.as('worker', 'getPurchase', { form_data_id: id })).data).toBe(purchase.data)
  const { data } = await books.list('worker', '合同采购|零星采购', { check_status: '2,3' })
  expect(data).toMatchObject([{ id, ddx: '水泥 30吨', complete_man: '马超群', order_receiving_man: '' }])

  const order = (await books.as('worker', 'getPurchaseFormInfo', { id })).data
  // The state 2 that was entered on the form reads as status 3 on the order.
  expect(order).toMatchObject({ type: 1, status: 3, isForm: true, plan_time_str: '2027-02-01' })
  // What was asked for, 30, and what was bought, 28, stand side by side in the same item.
  expect(order.material_info).toMatchObject([{ title: '水泥', num: '30', purchase_num: '28' }])
  // Six extras in all: freight and the last four stay closed because their buttons were left as
  // `newEntry` made them.
  expect(JSON.parse(order.material_info[0]!.additional)).toMatchObject([
    { name: '运费', show: false },
    { name: '含税', show: true, options: [{ value: true }, { value: '13' }] },
    ...Array.from({ length: 4 }, () => ({ show: false })),
  ])
})

test('no other record takes it', async () => {
  const id = await books.add('worker', '联系单', { 编号: 'LX-1', 主题: '梁' })
  // An empty list would pass the check of the entries, so the refusal comes from the kind of
  // record.
  const purchase = { form_data_id: id, data: '[]', check_status: 2, check_status2: '' }
  expect(await books.as('worker', 'getInputPurchase', purchase)).toMatchObject({ code: 0 })
})
