/*
 * Exercises the booking of what came back of deposits: the limit, the checks on input, the rights
 * and repeated tries. The tests share one set of books, in which lodge files a new deposit, book
 * sends an entry for it and listed reads the open or the settled ones. The first test compares
 * whole lists, so it has to run before the others leave deposits of their own behind.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

const TITLE = '保证金/押金'
/**
 * The due day defaults to 1 January 2020, in seconds. That is long past, so an open deposit shows
 * up as late.
 */
const lodge = (描述: string, 缴交金额: string, due = Date.UTC(2020, 0, 1) / 1000) =>
  books.add('manager', TITLE, { 描述, 缴交金额 }, { ext2: due, ext3: 缴交金额 })
/**
 * What is passed in more is spread last, so a test can spoil one value of an otherwise valid
 * entry, or give an id to correct an earlier one.
 */
const book = (form_data_id: number, money: string, more = {}) =>
  books.as('manager', 'save_settlement_return_log', {
    form_data_id,
    money,
    type: 0,
    remark: '',
    time: '2024-3-05',
    ...more,
  })
const listed = async (type: number, keyword = '') =>
  (await books.as('manager', 'getSrList', { type, keyword })).data.list.map(({ id, aaa }) => [id, aaa])

test('a deposit is settled once all of it has come back or was set off', async () => {
  const id = await lodge('塔吊押金', '1,500')
  expect(await listed(0)).toEqual([[id, 1]])
  const first = await book(id, '1499.90')
  expect(first.code).toBe(1)
  // In cents this makes 149990 + 11 = 150001 against a limit of 150000. The 0.1 that follows lands
  // exactly on the limit and is accepted.
  expect(await book(id, '0.11')).toMatchObject({ code: 0, msg: '金额不能大于限额' })
  expect((await book(id, '0.1', { type: 1, remark: '抵扣租金' })).code).toBe(1)
  expect(await books.details('manager', id)).toMatchObject({
    sum_money: 1500,
    settlement_return_log: [
      { type: 1, money: '0.1', remark: '抵扣租金', time_str: '2024-03-05', username: '周志强' },
      { type: 0, money: '1499.90' },
    ],
  })
  expect([await listed(0), await listed(1)]).toEqual([[], [[id, 0]]])

  // The entry that is corrected doesn't count towards the limit.
  expect((await book(id, '1499.91', { id: first.data.id })).code).toBe(0)
  // The entry of 0.1 is still there, so 1000.1 of 1500 is settled and the deposit moves back to
  // the open ones, late again.
  expect((await book(id, '1000', { id: first.data.id })).code).toBe(1)
  expect([await listed(0, '塔吊'), await listed(0, '投标')]).toEqual([[[id, 1]], []])
})

test.each([
  [{ money: '' }, '请填写金额'],
  [{ money: '-5' }, '请输入正确的金额'],
  [{ money: '1.005' }, '请输入正确的金额'],
  [{ time: '2024-2-31' }, '请填写日期'],
  [{ time: '' }, '请填写日期'],
  [{ type: '' }, '请选择结退方式'],
  [{ id: 99 }, '该结退记录不存在'],
])('refuses an entry with %j', async (wrong, msg) => {
  // The deposit is 100 and the entry 5, so the limit can't be the reason for a refusal.
  expect(await book(await lodge('押金', '100'), '5', wrong)).toMatchObject({ code: 0, msg })
})

test('what has come back stays covered by what was paid', async () => {
  const id = await lodge('投标保证金', '100')
  await book(id, '60')
  const save = (money: string) =>
    books.saveFields('manager', books.filled(TITLE, { 描述: '投标保证金', 缴交金额: money }), {
      id,
      ext3: money,
    })
  // 60 has come back by now: an amount below that is refused, one equal to it passes.
  expect(await save('59.99')).toMatchObject({ code: 0, msg: '缴交金额不能小于已结退的金额' })
  expect((await save('60')).code).toBe(1)
})

test('entering needs the right to add, correcting the one to edit', async () => {
  const id = await lodge('押金', '100')
  const entry = (await book(id, '10')).data.id
  const as = async (project_auth: string, params = {}) => {
    books.db.run(
      `insert or replace into application_members (application_id, company_id, project_id, user_id, project_auth)
       select a.id, ?, ?, u.id, ? from applications a, users u where a.title = ? and u.username = '何俊杰'`,
      books.company_id,
      books.project_id,
      project_auth,
      TITLE,
    )
    const sent = { form_data_id: id, money: '1', type: 0, remark: '', time: '2024-03-05', ...params }
    return (await books.as('other', 'save_settlement_return_log', sent)).code
  }
  // The calls must run in turn, as each one sets the member's rights before it sends. The sums
  // stay far below 100, so rights alone decide.
  expect([
    await as('2'),
    await as('2,0'),
    await as('2,4', { id: entry }),
    await as('2,3', { id: entry }),
  ]).toEqual([0, 1, 0, 1])
})

test('a corrected try is accepted once the user has seen what a colleague has booked meanwhile', async () => {
  const id = await lodge('场地押金', '1500')
  const state = async () => (await books.details('manager', id)).updatetime
  const updatetime = await state()
  await book(id, '100', { request_id: 'lost', updatetime })
  await books.as('boss', 'save_settlement_return_log', {
    form_data_id: id,
    money: '50',
    type: 0,
    remark: '',
    time: '2024-3-06',
  } as never)
  expect(await book(id, '120', { request_id: 'lost', updatetime })).toMatchObject({ code: 0 })
  // The first booking and the colleague's have both moved the record on, so the old updatetime
  // fails although the request_id is known; the fresh one passes.
  expect(await book(id, '120', { request_id: 'lost', updatetime: await state() })).toMatchObject({ code: 1 })
})
