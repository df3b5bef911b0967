/*
 * Runs the report operations against a test service, from saving through reading to filtering the
 * inbox. One service and one table of user ids are shared by the tests, which run in order and
 * build on each other: the second removes a member for good, and the third counts on what the
 * first left in the boss's inbox. The helpers save, read, received and unread wrap the calls as a
 * given person.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import { startTestRecords, type Who } from '../../testing/testRecords'

let service: Awaited<ReturnType<typeof startTestRecords>>
const ids = {} as Record<Who, number>

beforeAll(async () => {
  service = await startTestRecords()
  // Reports present from the start would upset the exact counts and lists expected below.
  service.db.exec('delete from reports')
  for (const who of ['boss', 'manager', 'worker', 'other', 'neighbour'] as const) {
    ids[who] = Number((await service.as(who, 'getUserInfo')).data.id)
  }
})
afterAll(() => service.close())

/**
 * The defaults describe a new report; values is spread last, so a test can turn the same call into
 * an edit with type and report_id.
 */
const save = (who: Who, receivers: Who[], values: object = {}) =>
  service.as(who, 'addReport', {
    type: 'add',
    report_id: '',
    title: '周报',
    content: '',
    attachment: '[]',
    receive_user_id: receivers.map((receiver) => ids[receiver]).join(),
    ...values,
  })
/**
 * update_read: 1 goes with each read, so opening a report here also clears it from the reader's
 * unread count.
 */
const read = (who: Who, id: number | string) => service.as(who, 'getReportInfo', { id, update_read: 1 })
const received = async (who: Who, values: object = {}) =>
  (await service.as(who, 'getReportList', { status: 2, page: 1, ...values })).data.data
const unread = async (who: Who) => (await service.as(who, 'getReportCount')).data.count

it('marks a report read for who opens it, and keeps that through a change', async () => {
  const { data } = await save('worker', ['manager', 'boss'])
  expect(await unread('manager')).toBe(1)
  expect(await read('manager', data.id)).toMatchObject({ code: 1, data: { username: '马超群', focus_id: 0 } })
  expect(await unread('manager')).toBe(0)

  const changed = { type: 'edit', report_id: data.id, title: '周报二' }
  expect(await save('manager', ['other'], changed)).toMatchObject({ code: 0, msg: '只有汇报人可以修改' })
  // The receivers change from manager and boss to manager and other. The manager's row survives
  // with is_read 1, the newcomer starts at 0, and the boss loses both the entry and the right to
  // open the report.
  await save('worker', ['manager', 'other'], changed)
  expect(await received('manager')).toMatchObject([{ title: '周报二', is_read: 1 }])
  expect(await received('other')).toMatchObject([{ is_read: 0 }])
  expect(await received('boss')).toEqual([])
  expect(await read('boss', data.id)).toMatchObject({ status: 403 })
})

it('can be corrected when its only receiver has left the company', async () => {
  const { data } = await save('worker', ['other'])
  service.db.run('delete from company_members where user_id = ?', ids.other)
  const changed = { type: 'edit', report_id: data.id, title: '周报三' }
  // The receiver already has the report, so his row counts although he is no longer a member. The
  // message carries no note about him either.
  expect(await save('worker', ['other'], changed)).toMatchObject({ code: 1, msg: '保存成功' })
  expect(await read('worker', data.id)).toMatchObject({
    data: { title: '周报三', receive_user_list: [{ id: ids.other }] },
  })
  // The same receiver on a new report has no earlier row to keep, so nobody is left to receive it.
  expect(await save('worker', ['other'])).toMatchObject({ code: 0, msg: '请选择接收人' })
})

it('narrows the inbox of the company by project department and sender', async () => {
  await save('worker', ['boss'], { title: '甲' })
  await save('neighbour', ['boss'], { title: '乙', project_id: service.other_project })
  const titles = async (values: object) =>
    (await received('boss', { project_id: '', ...values })).map(({ title }) => title)
  const members = (await service.as('boss', 'getCMember')).data.data
  const sender = members.find(({ user_id }) => Number(user_id) === ids.worker)!

  // The exact list works because the first test took its report away from the boss again.
  expect(await titles({})).toEqual(['乙', '甲'])
  expect(await titles({ project_id: service.other_project })).toEqual(['乙'])
  // The filter takes the sender's member_id, not his user id.
  expect(await titles({ user_id: sender.member_id })).toEqual(['甲'])
})
