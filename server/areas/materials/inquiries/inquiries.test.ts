/*
 * Calls the inquiry operations by name as a worker, a manager or a boss, and checks the replies
 * and what can be read back afterwards. The database is opened once for all tests, while one new
 * inquiry is saved before each test, and its id is shared through a variable. The helpers add a
 * quote to that inquiry, read its quotes, read its line in the list and recommend a quote by
 * supplier name, so the tests can compare the state after each step.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { startTestRecords } from '../../../testing/testRecords'
import { templateOf } from '../../forms/templates'

let books: Awaited<ReturnType<typeof startTestRecords>>
let inquiry: number
/**
 * The least that an inquiry is accepted with; lists are sent as JSON text, and type 1 stands for
 * material.
 */
const asked = { type: 1, content: '水泥', form_ids: '', form_object: '[]', attachment: '[]' }
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())
beforeEach(async () => {
  // Only the inquiries are emptied, and quotes hang on them by a cascading foreign key. Supplier
  // records that one test adds are not removed here for the next.
  books.db.exec('delete from inquiries')
  inquiry = Number((await books.as('worker', 'saveCompareData', asked)).data.id)
})

const offer = { unit: '吨', additional: '[]', log_attachment: '[]' }
/**
 * What is passed in more is spread last, so a test can replace the price or the supplier, or add
 * an id to correct a quote instead of adding one.
 */
const quote = (supplier_title: string, price: string, more = {}) =>
  books.as('worker', 'saveRecodsLog', { ...offer, object_id: inquiry, supplier_title, price, ...more })
const quotes = async () => (await books.as('worker', 'getRecodsList', { object_id: inquiry })).data.data
/**
 * With a single inquiry in the table, the first row of the list is the one under test.
 */
const standing = async () => {
  const [row] = (await books.as('worker', 'getCompareList')).data.data
  return [row!.supplier_name, row!.price, row!.price_type, row!.count]
}
const recommend = async (supplier: string, is_recommend: 0 | 1) => {
  const { id } = (await quotes()).find(({ supplier_title }) => supplier_title === supplier)!
  return books.as('worker', 'saveIsRecommend', { id, is_recommend })
}

test('the quote recommended last stands for an inquiry, else the lowest', async () => {
  // Without quotes the joined columns are empty and price_type is 0.
  expect(await standing()).toEqual(['', '', 0, 0])
  await quote('甲', '1000')
  await quote('乙', '99.50')
  await quote('丙', '200')
  // Prices are stored as text but compared as numbers; as text, 1000 would sort before 200 and
  // 99.50.
  expect(await standing()).toEqual(['乙', '99.50', 2, 3])
  await recommend('甲', 1)
  await recommend('丙', 1)
  // Both recommendations may fall into the same second, so this holds only because each one gets a
  // time after the latest before it.
  expect(await standing()).toEqual(['丙', '200', 1, 3])
  // Among recommended quotes the price decides the order and not the time, so 200 comes before
  // 1000; 99.50 comes last, though it is the lowest.
  expect((await quotes()).map((row) => [row.supplier_title, row.is_recommend])).toEqual([
    ['丙', 1],
    ['甲', 1],
    ['乙', 0],
  ])
  // Taking a recommendation back leaves the other one in force, so 1000 stands although 99.50 is
  // cheaper.
  await recommend('丙', 0)
  expect(await standing()).toEqual(['甲', '1000', 1, 3])
})

test('an inquiry is corrected from its latest state, and deleted only without quotes', async () => {
  const { updatetime } = (await books.as('worker', 'getCompareInfo', { id: inquiry })).data
  const change = { ...asked, id: inquiry, type: 4, content: '砂', updatetime }
  expect(await books.as('worker', 'saveCompareData', { ...change, desc: '急' })).toMatchObject({ code: 1 })
  // The worker's correction has moved the stored time on, so the same updatetime is now out of
  // date and the manager is refused.
  expect(await books.as('manager', 'saveCompareData', change)).toMatchObject({ code: 0 })
  await quote('甲', '1')
  const remove = () => books.as('manager', 'delCompare', { id: inquiry, type: 1 })
  expect(await remove()).toMatchObject({ code: 0, msg: '已有询价记录，不能删除' })
  await books.as('manager', 'delRecodsLog', { id: (await quotes())[0]!.id })
  expect(await remove()).toMatchObject({ code: 1 })
})

// Each row spoils one field of a quote that would otherwise be accepted, so the message can be
// traced to that field.
test.each([
  [{ supplier_title: ' ' }, '请选择或输入供应商'],
  [{ price: '' }, '请输入金额'],
  [{ price: '一千' }, '金额必须是数字'],
  [{ price: '-1' }, '金额必须是数字'],
  [{ unit: '' }, '请输入单位'],
])('a quote with %o is refused', async (more, msg) => {
  expect(await quote('甲', '1', more)).toMatchObject({ code: 0, msg })
})

test('a quote names a supplier of the library, or one that was typed in', async () => {
  // Suppliers are kept under project 0, where saveQuote looks them up.
  const supplier = await books.add('boss', '供应商库', { 供应商名称: '甲' }, { project_id: 0 })
  await quote('甲', '1', { supplier_id: supplier })
  // The id of an inquiry names no supplier, so the quote is kept as one with a typed name and
  // reads back with null.
  await quote('乙', '2', { supplier_id: inquiry })
  expect((await quotes()).map(({ supplier_id }) => supplier_id)).toEqual([supplier, null])
})

test('a quote that is corrected after its answer got lost stays one quote', async () => {
  expect(await quote('甲', '5', { request_id: 'lost' })).toMatchObject({ code: 1 })
  // Neither call sends an id, and saveQuote by itself would insert twice; the repeated request_id
  // has to be recognised before it runs.
  expect(await quote('甲', '6', { request_id: 'lost' })).toMatchObject({ code: 1 })
  expect((await quotes()).map(({ price }) => price)).toEqual(['6'])
})

test('whoever is put on the blacklist is referred to no more, except by what did before', async () => {
  const supplier = await books.add('boss', '供应商库', { 供应商名称: '甲' }, { project_id: 0 })
  // Builds the fields anew for each save, with the supplier field citing the library record by its
  // id and not just by name.
  const contract = () => {
    const fields = books.filled('供应合同', { 合同名称: '水泥', 供应商: '甲' })
    Object.assign(
      fields.find(({ title }) => title === '供应商')!,
      { cite_id: String(supplier) },
    )
    return fields
  }
  const form_id = templateOf('供应合同')!.id
  const { data } = await books.saveFields('worker', contract(), { form_id })
  await quote('甲', '1', { supplier_id: supplier })
  // A check_status of 2 puts the supplier on the blacklist.
  await books.as('boss', 'yc_save', { id: supplier, save_data: '[{"check_status":2}]' })

  const refused = { code: 0, msg: '该供应商已加入黑名单，无法引用' }
  expect(await quote('甲', '2', { supplier_id: supplier })).toMatchObject(refused)
  expect(await books.saveFields('worker', contract(), { form_id })).toMatchObject(refused)
  const { id } = (await quotes())[0]!
  // The quote already named this supplier, so correcting its price passes, while the new quote
  // above with the same supplier is refused.
  expect(await quote('甲', '3', { id, supplier_id: supplier })).toMatchObject({ code: 1 })
  expect(await books.saveFields('worker', contract(), { id: data.id })).toMatchObject({ code: 1 })
})
