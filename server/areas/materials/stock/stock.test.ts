/*
 * Runs the kept stock through the server's operations: receipts, loans, returns, issues,
 * corrections, deletions and restored records, with the figures read back after them. The tests
 * share one set of test records, but the records and stock items are emptied before each test and
 * steel is added to the library anew. The small helpers add a record or read a figure as a given
 * user. Two further tests cover the marks of loans that are due and the state of leftover
 * materials.
 */
import type { FormName } from '../../forms/templates'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { plus } from '../../../../src/service/decimals'
import { startDrawing } from '../../../testing/drawn'
import { startTestRecords, valueIn } from '../../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

let steel: number
beforeEach(async () => {
  // Deleting the items takes their entries along, as these refer to them with `on delete cascade`.
  books.db.exec('delete from form_records; delete from stock_items')
  steel = await material('螺纹钢')
})

const material = (name: string) => books.add('boss', '物料库', { 物料名称: name }, { project_id: 0 })
/**
 * A receipt names its material in `ext1`; the lines of loans and issues name the stock item
 * instead, whose id is known only after the first receipt.
 */
const receive = (id: number, 入库数量: string) => books.add('worker', '库存', { 入库数量 }, { ext1: id })
const lend = (...rows: object[]) => books.add('worker', '借用/归还', { 物资: rows })
const issue = (...rows: object[]) => books.add('worker', '领用', { 物资: rows })
const stock = async () => (await books.as('worker', 'kc_list')).data.list
/**
 * What is there, what is out, and whether it is short.
 */
const figures = async () => (await stock()).map(({ sum, sum_ck, is_yj }) => [sum, sum_ck, is_yj])
/**
 * The type 3 resets returns instead of booking one. Without a line, the server looks for a fitting
 * one itself.
 */
const giveBack = (loan: number, item: unknown, num: number | string, type?: 3, line?: number) =>
  books.as('worker', 'add_kc_log', {
    jy_form_data_id: loan,
    form_data_id: item as number,
    form_id: '',
    num,
    remark: '',
    return_time: 0,
    ...(type && { type }),
    ...(line !== undefined && { line }),
  })
const returned = async (loan: number) =>
  (valueIn((await books.details('worker', loan)).data_object, '物资') as { gh_num?: number }[]).map(
    ({ gh_num }) => gh_num,
  )

test('the stock is what came in less what is out, and what is short comes first', async () => {
  const receipt = await receive(steel, '20')
  const { id } = (await stock())[0]!
  const loan = await lend({ id, 借出数量: '5' })
  const used = await issue({ id, 领用数量: 3 })
  // 20 - 5 - 3 = 12 are there, and 8 are out.
  expect(await figures()).toEqual([[12, 8, 0]])
  expect(await giveBack(loan, id, 2)).toMatchObject({ code: 1 })
  await receive(await material('木方'), '7')
  // After the return of 2 there are 14, so an alarm value of 14 is just reached and steel moves
  // ahead of the timber received later.
  await books.as('worker', 'yc_save', { id: receipt, save_data: '[{"ext4":14}]' })
  expect((await figures())[0]).toEqual([14, 6, 1])

  const { data } = await books.as('worker', 'kc_info', { id, sort: 'asc' })
  expect(data.info).toMatchObject({ id, sum: 14, sum_ck: 6, log_count: 4 })
  // The return refers to the loan's record, and the alarm value shows with the receipt alone.
  expect(
    data.log_list.map(({ form_title, step, num, jy_form_data_id, ext4 }) => [
      `${form_title} ${step}${num}`,
      jy_form_data_id,
      ext4,
    ]),
  ).toEqual([
    ['入库单 入库20', receipt, '14'],
    ['借用单 借出5', loan, ''],
    ['领用单 领用3', used, ''],
    ['借用单 归还2', loan, ''],
  ])
  // The record form knows the receipt alone.
  expect((await books.as('worker', 'kc_info', { id: receipt })).data.info.id).toBe(id)
})

test('an item shows its material as the library has it, and stays when that is deleted', async () => {
  await receive(steel, '1')
  const change = (物料名称: string) =>
    books.saveFields('boss', books.filled('物料库', { 物料名称, 型号: 'HRB400E' }), {
      id: steel,
      project_id: 0,
    })
  const found = async (keyword: string) => (await books.as('worker', 'kc_list', { keyword })).data.list.length
  await change('盘螺')
  // The keyword spans the name and the model, which are two fields; the old name no longer finds
  // anything.
  expect([await found('盘螺 HRB400E'), await found('螺纹钢')]).toEqual([1, 0])
  await books.as('boss', 'delForm', { id: steel })
  // Deleting the material from the library leaves the item with its last known name and its
  // figures.
  expect([await found('盘螺'), await figures()]).toEqual([1, [[1, 0, 0]]])
})

test('the stock follows a record that is corrected, deleted and restored, and never falls below zero', async () => {
  const receipt = await receive(steel, '0.3')
  const { id } = (await stock())[0]!
  // Two lines of one issue name the same item and are counted together. In binary fractions 0.1 +
  // 0.2 is slightly more than 0.3, so this would be refused without decimal sums.
  const used = await issue({ id, 领用数量: '0.1' }, { id, 领用数量: '0.2' })
  expect(await figures()).toEqual([[0, 0.3, 0]])
  await expect(issue({ id, 领用数量: '0.01' })).rejects.toThrow('“螺纹钢”库存不足，现有 0')
  await expect(lend({ id, 借出数量: '-1' })).rejects.toThrow('请输入正确的数量')
  // No item has this id, and the refusal names the material by the text of the line.
  await expect(issue({ id: 999, '名称/规格': '砂', 领用数量: 1 })).rejects.toThrow('库存中没有“砂”')
  // A refused record isn't there either.
  expect([await figures(), (await books.list('worker', '领用')).total]).toEqual([[[0, 0.3, 0]], 1])

  const correct = (record: number, title: FormName, values: object) =>
    books.saveFields('worker', books.filled(title, { ...values }), { id: record })
  // With everything issued, a receipt of 0.2 instead of 0.3 would leave -0.1.
  expect(await correct(receipt, '库存', { 入库数量: '0.2' })).toMatchObject({ code: 0 })
  // The second line is gone from the issue, so its 0.2 comes back.
  expect(await correct(used, '领用', { 物资: [{ id, 领用数量: '0.1' }] })).toMatchObject({ code: 1 })
  expect(await figures()).toEqual([[0.2, 0.1, 0]])
  const move = (operation: 'shiftDelForm' | 'save_del' | 'delForm', record: number) =>
    books.as('manager', operation, { id: record })
  await move('shiftDelForm', used)
  expect(await figures()).toEqual([[0.3, 0, 0]])
  // This uses up the 0.3, so the deleted issue of 0.1 can't be restored until it is deleted in
  // turn.
  const other = await issue({ id, 领用数量: '0.3' })
  expect(await move('save_del', used)).toMatchObject({ code: 0, msg: '“螺纹钢”库存不足，现有 0' })
  await move('delForm', other)
  expect(await move('save_del', used)).toMatchObject({ code: 1 })
  expect(await figures()).toEqual([[0.2, 0.1, 0]])
})

test('no more comes back than was lent, also of a material that stands on two lines', async () => {
  await receive(steel, '10')
  const { id } = (await stock())[0]!
  // The quantity given back that is sent with a new loan is dropped.
  const loan = await lend({ id, 借出数量: '3', gh_num: 3 }, { id, 借出数量: '5' })
  expect(await returned(loan)).toEqual([undefined, undefined])
  // The second line has exactly 5 open and is preferred to the first.
  expect(await giveBack(loan, id, 5)).toMatchObject({ code: 1 })
  expect(await returned(loan)).toEqual([undefined, 5])
  // The first line has 3 open and the second nothing, so 3 is the most that any line takes.
  expect(await giveBack(loan, id, '3.5')).toMatchObject({ code: 0, msg: '最多归还3' })
  expect(await giveBack(loan, id, '-1')).toMatchObject({ code: 0 })
  await giveBack(loan, id, '2.5')
  // 10 - 8 + 7.5 = 9.5 are there, and 0.5 is still out.
  expect([await returned(loan), await figures()]).toEqual([[2.5, 5], [[9.5, 0.5, 0]]])
  expect((await books.details('worker', loan)).check_status).toBe(2)
  expect(
    await books.saveFields('worker', books.filled('借用/归还', { 物资: [] }), { id: loan }),
  ).toMatchObject({ code: 0, msg: '已有物资归还，不能再修改' })

  // Whoever says which line he means leaves the other as it is.
  await giveBack(loan, id, '', 3, 0)
  expect(await returned(loan)).toEqual([0, 5])
  // Naming a line doesn't lift its limit: it was reset, so 3 are open again.
  expect(await giveBack(loan, id, 4, undefined, 0)).toMatchObject({ msg: '最多归还3' })
  await giveBack(loan, id, 2.5, undefined, 0)

  await issue({ id, 领用数量: 9 })
  // Resetting both lines would take 7.5 out again, while 9.5 - 9 = 0.5 are there.
  expect(await giveBack(loan, id, '', 3)).toMatchObject({ code: 0, msg: '“螺纹钢”库存不足，现有 0.5' })
  await issue({ id, 领用数量: 0 })
  // The refused reset has left the quantities on the lines as they were.
  expect(await returned(loan)).toEqual([2.5, 5])
})

test('a return that is corrected after a lost answer takes back none of a colleague', async () => {
  await receive(steel, '10')
  const { id } = (await stock())[0]!
  const loan = await lend({ id, 借出数量: '9' })
  // Stands in for the outer helper, because the user and the id of the request matter here.
  const giveBack = (who: 'worker' | 'manager', num: number, request_id: string) =>
    books.as(who, 'add_kc_log', { jy_form_data_id: loan, form_data_id: id, num, request_id } as never)
  await giveBack('worker', 3, 'lost')
  await giveBack('manager', 2, 'other')
  // The same request id with another quantity replaces the worker's 3 by 1. The manager's 2 stay,
  // so 3 are back and 10 - 9 + 3 = 4 are there.
  expect(await giveBack('worker', 1, 'lost')).toMatchObject({ code: 1 })
  expect([await returned(loan), await figures()]).toEqual([[3], [[4, 6, 0]]])
})

test('loans are marked three days before they are due, until they are back', async () => {
  // Counts days eight hours ahead of UTC and gives them in seconds, as a multiple of 86,400.
  const day = (days: number) => Math.floor((Date.now() / 1000 + 8 * 3600) / 86_400 + days) * 86_400
  const due = [-1, 0, 3, 4]
  for (const days of due) await books.add('worker', '借用/归还', {}, { ext3: day(days) })
  const back = await books.add('worker', '借用/归还', {}, { ext3: day(-1) })
  await books.as('worker', 'yc_save', { id: back, save_data: '[{"check_status":1}]' })
  // Sorting by id brings the marks into the order in which the loans were added.
  const marks = async (check_status: string) =>
    (await books.as('worker', 'borrowlist', { check_status })).data.list
      .sort((one, other) => Number(one.id) - Number(other.id))
      .map(({ aaa }) => aaa)
  // Overdue gives 2, today and in three days 1, in four days 0. The last loan was due yesterday as
  // well, but it is back and so has no mark.
  expect([await marks(''), await marks('1')]).toEqual([[2, 1, 1, 0, 0], [0]])
})

test('what is left over of all materials says how the record stands, whatever its page has written', async () => {
  const disposal = { date: '2027-01-02', num: '2', userName: '', remark: '', unit: '吨' }
  const rows = (...left: number[]) =>
    left.map((剩余数量) => ({ '名称/规格': '螺纹钢', 剩余数量, list: [disposal] }))
  // The record is sent with a state of 1, yet 5 are left over, so it reads 0.
  const id = await books.add('worker', '余料信息', { 余料信息: [{ 剩余数量: '5' }] }, { check_status2: 1 })
  const state = async () => {
    const { check_status2, ext4 } = await books.details('worker', id)
    return [check_status2, ext4]
  }
  const states = [await state()]
  // With 0 and 3 left the state is 2, with nothing left it is 1, and then `ext4` turns to 1 too.
  for (const left of [rows(0, 3), rows(0, 0)]) {
    await books.saveFields('worker', books.filled('余料信息', { 余料信息: left }), { id })
    states.push(await state())
  }
  expect(states).toEqual([
    [0, '0'],
    [2, '0'],
    [1, '1'],
  ])
})

test('list, detail and history of the stock agree on whatever is moved', async () => {
  // The fixed argument is meant to give the same sequence of turns on each run.
  const draw = startDrawing(7)
  const quantity = (most: number) => {
    const places = draw(4)
    // With two places, a draw of 1234 becomes 1235e-2 = 12.35; adding 1 turns a draw of 0 into
    // 0.01, so something is moved.
    return plus(`${draw(most * 10 ** places) + 1}e-${places}`)
  }
  await receive(steel, '1000')
  const { id } = (await stock())[0]!
  let present = 1000
  let received = 1000
  for (let turn = 0; turn < 30; turn++) {
    const num = quantity(40)
    if (draw(3) === 0) {
      await receive(steel, String(num))
      received = plus(received, num)
      present = plus(present, num)
    } else if (draw(2)) {
      const loan = await lend({ id, 借出数量: num })
      // Capped at what was lent, since a larger return would be refused.
      const back = Math.min(num, quantity(40))
      await giveBack(loan, id, back)
      present = plus(present, -num, back)
    } else {
      await issue({ id, 领用数量: String(num) })
      present = plus(present, -num)
    }
  }
  const out = plus(received, -present)
  expect(await figures()).toEqual([[present, out, 0]])
  const { info, log_list } = (await books.as('worker', 'kc_info', { id })).data
  expect([info.sum, info.sum_ck]).toEqual([present, out])
  // Receipts and returns add, loans and issues take away, so the signed history has to come to the
  // sum of the item.
  const moved = log_list.map(({ step, num }) => (['入库', '归还'].includes(step) ? num : -num))
  expect(plus(...moved)).toBe(present)
})
