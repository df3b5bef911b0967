/*
 * Takes one issue of material through settling, correcting, deleting and undoing, and looks at the
 * income list after the steps that matter. All of it runs on one set of records, and each
 * expectation rests on the writes before it, so the steps can't be rearranged.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

test('what is collected for issued material is booked as income, once, until the settlement is taken back', async () => {
  const steel = await books.add('boss', '物料库', { 物料名称: '螺纹钢' }, { project_id: 0 })
  await books.add('worker', '库存', { 入库数量: 9 }, { ext1: steel })
  const { id: item } = (await books.as('worker', 'kc_list')).data.list[0]!
  // One row for each fee, all of the same stock item; the empty fee stands for a row without a
  // charge.
  const issued = (...fees: string[]) => ({
    领用方: '木工班',
    物资: fees.map((待结费用) => ({ id: item, 领用数量: 1, 待结费用 })),
  })
  // Whatever the caller says that it comes to.
  const id = await books.add('worker', '领用', issued('12.4', '', '0.1'), { price1: '900' })
  const income = async () =>
    (await books.list('manager', '收支明细', { keyword: '木工班' })).data.map((entry) => [
      entry.check_status,
      entry.price1,
      entry.sz_source,
    ])
  // is_check goes with every write, while the flags say whether income is to be added or removed.
  const write = (columns: object[], flags: Record<string, number>) =>
    books.as('manager', 'yc_save', {
      id,
      save_data: JSON.stringify(columns),
      is_check: 1,
      ...flags,
    })
  const settled = [{ check_status: 1 }, { ext6: '微信收款' }]
  await write(settled, { add_sz: 1 })
  // The same settlement again, on purpose: the list must still hold a single entry.
  await write(settled, { add_sz: 1 })
  // Another way of settling would leave the income.
  expect(await write([{ ext6: '免收款' }], {})).toMatchObject({ code: 0 })
  // 12.4 and 0.1 make 12.5, the empty fee adding nothing; the 900 that was sent is ignored.
  expect(await income()).toEqual([[1, '12.5', '领用 木工班']])
  const correct = (fee: string) => books.saveFields('worker', books.filled('领用', issued(fee)), { id })
  const entry = (await books.list('manager', '收支明细', { keyword: '木工班' })).data[0]!.id
  await books.as('manager', 'saveForm', { id: entry, price1: '11' })
  // The single row comes to the same 12.5 as the three before it, so the 11 entered by hand stays.
  await correct('12.5')
  expect(await income()).toEqual([[1, '11', '领用 木工班']])
  // Now the total really changes, and the new amount replaces the one entered by hand.
  await correct('20')
  expect(await income()).toEqual([[1, '20', '领用 木工班']])
  // The money was received, whatever becomes of the issue.
  await books.as('manager', 'shiftDelForm', { id })
  expect(await income()).toEqual([[1, '20', '领用 木工班']])
  await books.as('boss', 'save_del', { id })
  // Taking the settlement back with del_sz is what removes the entry; deleting the issue did not.
  await write([{ check_status: 0 }], { del_sz: 1 })
  expect(await income()).toEqual([])
  // Settled anew, the income has the corrected fee of 20, and it outlasts delForm just as it did
  // shiftDelForm.
  await write(settled, { add_sz: 1 })
  await books.as('manager', 'delForm', { id })
  expect(await income()).toEqual([[1, '20', '领用 木工班']])
})
