/*
 * Runs the operations on supplier groups against a test database, with supplier records beside
 * them to show what a change does to their fields, columns and search. The database is started
 * once, and suppliers and groups are emptied before each test, so no test may count on what
 * another left behind.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import type { FieldOf } from '../../../src/service/types/formField'
import { startTestRecords } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())
beforeEach(() => books.db.exec('delete from form_records; delete from supplier_groups'))

const create = async (group_name: string) =>
  (await books.as('boss', 'creatSupplierGroup', { group_name })).data.info
/**
 * One string for each group, in the order of the list, then the number of suppliers without a
 * group: "钢材 1", "木材 1", 0.
 */
const groups = async () => {
  const { list, count } = (await books.as('boss', 'getSupplierGroupList')).data
  return [...list.map((group) => `${group.group_name} ${group.count}`), count]
}

test('suppliers follow what becomes of their groups', async () => {
  const [steel, wood] = [await create('钢材'), await create('木材')]
  const fields = books.filled('供应商库', { 供应商名称: '宏盛' })
  Object.assign(
    fields.find(({ type }) => type === '组别')!,
    { option: [steel, wood] },
  )
  const { data: supplier } = await books.saveFields('boss', fields, {
    form_id: 5,
    ext1: `${steel.id},${wood.id}`,
  })
  expect(await groups()).toEqual(['钢材 1', '木材 1', 0])

  // The other group already has this name, so the rename is refused with code 0 and wood keeps its
  // name until the next call.
  expect(await books.as('boss', 'editSupplierGroup', { id: wood.id, group_name: '钢材' })).toMatchObject({
    code: 0,
  })
  await books.as('boss', 'editSupplierGroup', { id: wood.id, group_name: '木方' })
  await books.as('boss', 'delSupplierGroup', { id: steel.id })
  // Searching by the new and the old name shows that the index was written again, not just the
  // fields.
  const found = (keyword: string) => books.list('boss', '供应商库', { project_id: 0, keyword })
  expect([(await found('木方')).total, (await found('钢材')).total]).toEqual([1, 0])
  const record = await books.details('boss', supplier.id)
  const field = record.data_object.find(({ type }) => type === '组别') as FieldOf<'组别'>
  expect([record.ext1, field.option]).toEqual([
    String(wood.id),
    [{ ...wood, group_name: '木方', value: '木方' }],
  ])

  // With its last group gone, the supplier moves to the count of those without one.
  await books.as('boss', 'delSupplierGroup', { id: wood.id })
  expect(await groups()).toEqual([1])
})

test('a supplier that was open meanwhile takes its groups as they are by now', async () => {
  const [steel, wood] = [await create('钢材'), await create('木材')]
  await books.as('boss', 'editSupplierGroup', { id: wood.id, group_name: '木方' })
  await books.as('boss', 'delSupplierGroup', { id: steel.id })
  const fields = books.filled('供应商库', { 供应商名称: '宏盛' })
  Object.assign(
    fields.find(({ type }) => type === '组别')!,
    { option: [steel, wood] },
  )
  // Both ids are as an open form would still hold them from before the rename and the deletion;
  // saving has to drop steel and take the new name of wood.
  const ext1 = `${steel.id},${wood.id}`
  const { data } = await books.saveFields('boss', fields, { form_id: 5, ext1 })
  const record = await books.details('boss', data.id)
  const { option } = record.data_object.find(({ type }) => type === '组别') as FieldOf<'组别'>
  expect([record.ext1, option?.map(({ group_name }) => group_name)]).toEqual([String(wood.id), ['木方']])
})

test('suppliers are counted in each of their groups', async () => {
  const [steel, cement] = [await create('钢材'), await create('水泥')]
  expect(await books.as('boss', 'creatSupplierGroup', { group_name: '钢材' })).toMatchObject({
    code: 0,
    msg: '该分组已存在',
  })
  for (const ext1 of [`${steel.id},${cement.id}`, String(cement.id), '']) {
    await books.add('boss', '供应商库', { 供应商名称: '甲' }, { project_id: 0, ext1 })
  }
  // The first supplier counts in both groups, so the groups add up to 3 though two suppliers fill
  // them.
  expect(await groups()).toEqual(['钢材 1', '水泥 2', 1])
})

test('groups stand in the order in which they were put, new ones last', async () => {
  const made = [await create('一'), await create('二'), await create('三')]
  // Reversed, the three get the sorts 0, 1 and 2. A new group gets its own id as sort, which puts
  // 四 behind them.
  await books.as('boss', 'sortSupplierGroup', { sortList: JSON.stringify(made.toReversed()) })
  await create('四')
  expect(await groups()).toEqual(['三 0', '二 0', '一 0', '四 0', 0])
})

test('only those who may change suppliers change their groups', async () => {
  const group = await create('机电')
  const sortList = JSON.stringify([group])
  for (const reply of [
    await books.as('worker', 'editSupplierGroup', { id: group.id, group_name: '电' }),
    await books.as('worker', 'delSupplierGroup', { id: group.id }),
    await books.as('worker', 'sortSupplierGroup', { sortList }),
  ]) {
    expect(reply).toMatchObject({ code: 0, msg: '您暂无权限，请联系管理员' })
  }
})
