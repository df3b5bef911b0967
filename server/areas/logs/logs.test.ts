/*
 * Tests the logs through the operations of the service, as different people call them. One service
 * with its database serves all tests, and the logs are emptied before each. The helpers write a
 * log and list contents, so the tests can compare plain texts in the order in which they come
 * back.
 */
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { startTestRecords, type Who } from '../../testing/testRecords'

type Records = Awaited<ReturnType<typeof startTestRecords>>

let service: Records
/**
 * In UTC this is still 22:30 on the day before, so a day that is wrongly taken in UTC would show
 * up in the tests.
 */
const MORNING = Date.parse('2027-03-05T06:30:00+08:00') / 1000

beforeAll(async () => {
  service = await startTestRecords()
  // Done once for the whole run, since the reset before each test touches nothing but the logs.
  service.db.run(
    `delete from application_members where user_id = (select id from users where mobile = '13800000010')`,
  )
})
afterAll(() => service.close())
beforeEach(() => service.db.exec('delete from work_logs'))

const photo = { id: '1', name: '梁.png', catalog: '/a.png', fileType: 'img' }

/**
 * The operation has to succeed, and then the highest id is that of the new log. This holds as long
 * as the writes are awaited one after another.
 */
async function write(who: Who, content: string, time = MORNING): Promise<number> {
  const log = { id: '', time, content, attachment: JSON.stringify([photo]) }
  expect(await service.as(who, 'createUserLog', log)).toMatchObject({ code: 1 })
  return service.db.get<{ id: number }>('select max(id) as id from work_logs')!.id
}

/**
 * The query is spread last, so it can override `type: 1`. A refused call has no data and gives
 * undefined instead of an empty list.
 */
const listed = async (who: Who, query: object) =>
  (await service.as(who, 'getLogList', { type: 1, ...query })).data?.data.map(({ content }) => content)

it('everybody keeps a log of his own; those of others take a right', async () => {
  const [mine, theirs] = [await write('other', '我的'), await write('worker', '他的')]
  expect(await listed('other', { type: 0 })).toEqual(['我的'])
  // Both the list of everybody's logs and the details of a single foreign one are refused with
  // 403, so knowing an id does not help.
  expect((await service.as('other', 'getLogList', { type: 1 })).code).toBe(403)
  expect((await service.as('other', 'getLogDetail', { id: theirs })).code).toBe(403)
  expect(await service.as('other', 'getLogDetail', { id: mine })).toMatchObject({
    code: 1,
    data: { time_cn: '2027-03-05 06:30:00', time_date: '2027-03-05', images_arr: ['/a.png'] },
  })
  // The worker may correct what others have written, but not delete it.
  expect(await service.as('worker', 'delUserLog', { id: mine })).toMatchObject({ code: 0 })
  expect(await service.as('other', 'delUserLog', { id: mine })).toMatchObject({ code: 1 })
})

it('keeps the time that was chosen abroad, and takes a moment alone as one in China', async () => {
  const log = { id: '', time: MORNING, content: '浇筑', attachment: '[]' }
  // A local time wins over the moment, even when that is "NaN", and two blanks between day and
  // hour do no harm. With an empty or absent local time the moment is shown in Chinese time.
  for (const [values, time_cn] of [
    [{ local_time: '2027-03-04 19:30:00' }, '2027-03-04 19:30:00'],
    [{ local_time: '2027-03-05  11:30:00', time: 'NaN' }, '2027-03-05 11:30:00'],
    [{ local_time: '' }, '2027-03-05 06:30:00'],
    [{}, '2027-03-05 06:30:00'],
  ] as const) {
    const { data } = await service.as('worker', 'createUserLog', { ...log, ...values })
    expect((await service.as('worker', 'getLogDetail', { id: data.id })).data).toMatchObject({ time_cn })
  }
})

it('finds logs by day, author and text, in either order', async () => {
  const DAY = 24 * 3600
  // Written in another order than the times they tell about, so that sorting by id and by time
  // give different lists.
  await write('worker', '次日', MORNING + DAY)
  await write('worker', '当日', MORNING)
  // 17 hours after 06:30 is 23:30, still the same day in China.
  await write('manager', '夜里', MORNING + 17 * 3600)
  // By id the last written comes first: 夜里, 当日, 次日. By time, with `cate` 1, the next day leads,
  // then 23:30, then 06:30. With `type` 0 the log of the manager drops out, and with `is_form` it
  // returns although the type is empty.
  for (const [query, contents] of [
    [{}, ['夜里', '当日', '次日']],
    [{ cate: 1 }, ['次日', '夜里', '当日']],
    [{ cate: 2 }, ['夜里', '当日', '次日']],
    [{ time_str: '2027-03-05' }, ['夜里', '当日']],
    [{ keyword: '次' }, ['次日']],
    [{ user_id: 0, type: 0 }, ['当日', '次日']],
    [{ type: '', is_form: 1 }, ['夜里', '当日', '次日']],
  ] as const) {
    // The query stands on both sides so that a failure tells which case it was.
    expect([query, await listed('worker', query)]).toEqual([query, contents])
  }
  const { data: days } = await service.as('worker', 'getDate', { type: 1 })
  // Three logs lie on two days. The days come as noon in China, 04:00 in UTC, so cutting the date
  // from the UTC text gives the right one.
  expect(days.map(({ class_date }) => new Date(class_date * 1000).toISOString().slice(0, 10))).toEqual([
    '2027-03-05',
    '2027-03-06',
  ])
})

it('an edit from another project department leaves the log where it is', async () => {
  const id = await write('boss', '原文')
  // The other project is sent along on purpose; the list of the first one must still find the log,
  // with its new text.
  const change = { id, time: MORNING, content: '改文', attachment: '[]', project_id: service.other_project }
  expect(await service.as('boss', 'createUserLog', change)).toMatchObject({ code: 1 })
  expect(await listed('boss', {})).toEqual(['改文'])
})
