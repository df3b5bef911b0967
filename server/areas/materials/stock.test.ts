/*
 * Checks the stock list and the counts of supplier groups through the server's operations. Both
 * tests share one set of test records, which is opened before them and closed afterwards; they add
 * records as the users boss and worker and read the figures back from the answers.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

test('the stock is what came in less what was lent and issued, and what is short stands first', async () => {
  const material = (name: string) => books.add('boss', '物料库', { 物料名称: name }, { project_id: 0 })
  const [steel, cement] = [await material('螺纹钢'), await material('水泥')]
  const receive = (id: number, amount: string) =>
    books.add('worker', '库存', { 入库数量: amount }, { ext1: id, ext4: '9' })
  await receive(steel, '10.1')
  await receive(steel, '0.2')
  const first = await receive(cement, '40')
  // The alarm value stands with the first receipt. Cement is then at 40 - (8 - 3) - 5 = 30, which
  // isn't above 30, so it is marked.
  await books.as('worker', 'setRecord', { form_data_id: first, field: 'ext4', value: 30 })
  await books.add('worker', '借用/归还', { 物资: [{ id: cement, 借出数量: '8', gh_num: 3 }] })
  await books.add('worker', '领用', {
    物资: [
      { id: cement, 领用数量: '5' },
      { id: steel, 领用数量: '' },
    ],
  })

  const { data } = await books.as('worker', 'kc_list')
  // Steel has three entries, because its line without a quantity in the issue counts too.
  expect(data.list).toMatchObject([
    { id: cement, sum: 30, sum_ck: 5, is_yj: 1, log_count: 3 },
    { id: steel, sum: 10.3, sum_ck: 0, is_yj: 0, log_count: 3 },
  ])
  expect(data.project_auth).toBe('2,0,3,5')
})

test('suppliers are counted in their groups', async () => {
  const create = (group_name: string) => books.as('boss', 'creatSupplierGroup', { group_name })
  const steel = (await create('钢材')).data.info
  const { id } = (await create('水泥')).data.info
  expect(await create('钢材')).toMatchObject({ code: 0, msg: '该分组已存在' })
  const supplier = (ext1: string) =>
    books.add('boss', '供应商库', { 供应商名称: '甲' }, { project_id: 0, ext1 })
  // This supplier stands in both groups, so cement comes to two.
  await supplier(`${steel.id},${id}`)
  await supplier(String(id))
  await supplier('')
  expect((await books.as('worker', 'getSupplierGroupList')).data).toMatchObject({
    list: [
      { group_name: '钢材', count: 1 },
      { group_name: '水泥', count: 2 },
    ],
    count: 1,
  })
})
