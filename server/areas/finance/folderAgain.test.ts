/*
 * Checks that an invoice ends up in a folder that exists, whatever happened to the folder in
 * between. An invoice points to its folder by id in ext1 and also carries the folder's name among
 * its fields, which is what a lost folder is made anew from. The tests share one set of books and
 * look for their own folder by name.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { financeFamily } from '.'
import { startTestRecords, valueIn } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/** The folders with what their invoices come to, as their list shows it. */
async function folders() {
  const { data, sum_price } = await books.list('manager', '发票夹', { group_sum_type: 3 })
  return {
    total: sum_price?.[0]?.sum_price_1,
    each: data.map(({ ext4, group_sum_50 }) => [ext4, group_sum_50?.price_1]),
  }
}

test.each([
  ['lies in the bin, too', 'shiftDelForm'],
  ['has gone for good', 'delForm'],
] as const)(
  'invoices that come back from the bin lie in their folder again when it %s',
  async (_, remove) => {
    const folder = await books.add('manager', '发票夹', { 发票夹名称: remove }, { ext4: remove })
    const invoices = []
    for (const amount of ['100', '-30.5']) {
      const values = { 发票夹: remove, 价税合计: amount }
      // The name in the values and the id in ext1 must mean the same folder: the id finds one in
      // the bin, the name replaces one that is gone.
      invoices.push(await books.add('manager', '收发票', values, { price1: amount, ext1: folder }))
    }
    const before = await folders()
    // The invoices go first, since a folder that still holds some can't be deleted.
    for (const id of invoices) expect((await books.as('boss', 'shiftDelForm', { id })).code).toBe(1)
    expect((await books.as('boss', remove, { id: folder })).code).toBe(1)
    for (const id of invoices) expect((await books.as('boss', 'save_del', { id })).code).toBe(1)
    // The folders are compared by name and sums, not by id, so one made anew counts as equal. Both
    // invoices must share it: 100 - 30.5 = 69.5.
    expect(await folders()).toEqual(before)
    expect(before.each).toContainEqual([remove, 69.5])
  },
)

test('an invoice that was being written while its folder was deleted lies in that folder', async () => {
  const folder = await books.add('manager', '发票夹', { 发票夹名称: '临时' }, { ext4: '临时' })
  expect((await books.as('boss', 'delForm', { id: folder })).code).toBe(1)
  await books.add('manager', '收发票', { 发票夹: '临时', 价税合计: '5' }, { price1: '5', ext1: folder })
  expect((await folders()).each).toContainEqual(['临时', 5])

  // As it was left before.
  books.db.run('delete from form_records where form_id = 72 and ext4 = ?', '临时')
  // The folder's row was removed directly, so the invoice's ext1 points nowhere until the upgrade
  // files it again.
  financeFamily.upgrade?.(books.db)
  expect((await folders()).each).toContainEqual(['临时', 5])
})

test('an invoice names its folder as that is called by the time it is saved', async () => {
  const folder = await books.add('manager', '发票夹', { 发票夹名称: '新名' }, { ext4: '新名' })
  // The id leads to the folder now called 新名, and that wins over the name sent with the form.
  const id = await books.add('manager', '收发票', { 发票夹: '旧名', 价税合计: '5' }, { ext1: folder })
  expect(valueIn((await books.details('manager', id)).data_object, '发票夹')).toBe('新名')
})

test('an invoice that is added to a folder from the company side lies where the folder does', async () => {
  const folder = await books.add('manager', '发票夹', { 发票夹名称: '水泥' }, { ext4: '水泥' })
  const values = { 发票夹: '水泥', 价税合计: '8' }
  // Sent with project 0, the invoice must still get the folder's project, because folders and
  // invoices are matched within one project.
  await books.add('boss', '收发票', values, { price1: '8', ext1: folder, project_id: 0 })
  expect((await folders()).each).toContainEqual(['水泥', 8])
})
