/*
 * Runs the message, notice and follow operations against a test service as several users, and
 * checks what is stored and what is counted. `told` reads the messages table itself, while
 * `waiting` and `sources` ask the service for its numbers, so a message that exists but is not
 * counted can be told from one never written. All tests share one service: messages, counts and
 * follows are emptied before each, but records, rights, settings and memberships changed by one
 * test remain for the next.
 */
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { templates } from '../forms/templates'
import { kindNamed } from './kinds'
import { startTestRecords, type Who } from '../../testing/testRecords'

let service: Awaited<ReturnType<typeof startTestRecords>>
/**
 * Filled in `beforeAll`, for the checks that query the database by user id.
 */
const ids = {} as Record<Who, number>

beforeAll(async () => {
  service = await startTestRecords()
  for (const who of ['boss', 'manager', 'worker', 'other', 'neighbour'] as const) {
    ids[who] = Number((await service.as(who, 'getUserInfo')).data.id)
  }
})
afterAll(() => service.close())
// The counts need a delete of their own, since removing messages fires no trigger that lowers
// them.
beforeEach(() => service.db.exec('delete from messages; delete from message_counts; delete from follows'))

/** What has been written for somebody, the oldest first. */
const told = (who: Who) =>
  service.db
    .all<{ text: string; name: string }>(
      'select text, name from messages where user_id = ? order by id',
      ids[who],
    )
    .map(({ text, name }) => `${text} ${name}`)

// The worker is author and follower at once and must still get one message per change. The other
// user has two by then: the new record and the change.
it('tells of a new record who works with its book, and of a change its author and followers, each once', async () => {
  const id = await service.add('worker', '联系单', { 编号: 'LX-1', 主题: '梁截面' })
  expect(told('manager')).toEqual(['马超群新建了联系单 LX-1 梁截面'])
  expect([...told('worker'), ...told('neighbour')]).toEqual([])

  for (const who of ['worker', 'other'] as const) {
    await service.as(who, 'attention', { elevancy_id: id, type: 1 })
  }
  const fields = service.filled('联系单', { 编号: 'LX-1', 主题: '柱截面' })
  await service.saveFields('manager', fields, { id })
  expect(told('worker')).toEqual([expect.stringMatching(/修改了联系单 LX-1 柱截面$/)])
  expect(told('other')).toHaveLength(2)

  // Without rights to the book the other user hears no more, although his follow still stands: he
  // stays at 2 while the worker goes from 1 to 3 with the change and the deletion.
  service.grant('other', '联系单', '')
  await service.saveFields('manager', fields, { id })
  await service.as('manager', 'shiftDelForm', { id })
  expect([told('worker').length, told('other').length]).toEqual([3, 2])
})

// `kindNamed` asserts that the name exists, so a form without a kind would surface only when it is
// used.
it('has a kind of messages for every form title', () => {
  // Without this an empty list would let the loop pass with nothing checked.
  expect(templates.length).toBeGreaterThan(0)
  for (const { application } of templates) expect(kindNamed(application).name).toBe(application)
})

/**
 * A function, because `service` is not there yet when the tests are being collected.
 */
const place = () => ({ source: 2, source_id: service.project_id })
const sources = async (who: Who) => (await service.as(who, 'getMessageList')).data.data
const waiting = async (who: Who) => (await service.as(who, 'getUnFinishCount')).data.message_count

// Walks one inbox down from 4 unread to 0, with a late arrival in between.
it('counts what is unread by source and kind, until it is read one by one, by kind or all at once', async () => {
  for (const title of ['联系单', '联系单', '指令单', '联系单'] as const)
    await service.add('worker', title, {})
  expect(await waiting('manager')).toBe(4)
  expect(await sources('manager')).toMatchObject([
    { source: 2, source_id: service.project_id, type_cn: '联系单', unread_num: 4, is_open: 0 },
  ])
  const kinds = async () => (await service.as('manager', 'getMessageTypeTwo')).data.pro_list
  // The contact letters come first because the last message added is one of them, not because they
  // are more.
  const [contact, order] = await kinds()
  expect([contact, order]).toMatchObject([
    { name: '联系单', text: 3 },
    { name: '指令单', text: 1 },
  ])

  const type = contact!.id
  const { data } = await service.as('manager', 'getTypeList', { ...place(), type, page: 1, pagesize: 2 })
  expect(data).toMatchObject({ total: 3, last_page: 2 })
  // Reading somebody else's message does nothing, so the manager still has 4.
  await service.as('other', 'save_is_read', { record_id: data.data[0]!.id })
  expect(await waiting('manager')).toBe(4)
  await service.as('manager', 'save_is_read', { record_id: data.data[0]!.id })
  // Reading it twice must lower the count once, from 4 to 3.
  await service.as('manager', 'save_is_read', { record_id: data.data[0]!.id })
  expect(await waiting('manager')).toBe(3)
  // The list runs from new to old, so the second entry's id covers the two contact letters that
  // are still unread.
  await service.as('manager', 'typeMessageRead', { ...place(), type, last_id: data.data[1]!.id })
  expect(await kinds()).toMatchObject([{ text: 0 }, { text: 1 }])
  // Remembered before another letter arrives, like a page that was loaded earlier.
  const { last_id } = (await service.as('manager', 'getMessageTypeTwo')).data
  await service.add('worker', '联系单', {})
  const { data: groups } = await service.as('manager', 'getApplicationMessage', { ...place(), sign: type })
  expect(groups.last_id).toBeGreaterThan(last_id)
  // Marks the order and leaves the late letter, whose id is above `last_id`. The second call is
  // for notices and tasks and finds none, so 1 remains.
  await service.as('manager', 'allMessageRead', { cate: 1, last_id })
  await service.as('manager', 'allMessageRead', { cate: 2 })
  expect(await waiting('manager')).toBe(1)
  // Without `last_id` there is no upper bound, and the late letter is read too.
  await service.as('manager', 'allMessageRead', { cate: 1 })
  expect([await waiting('manager'), (await sources('manager'))[0]!.unread_num]).toEqual([0, 0])
})

it('leaves out what somebody does not want to hear, and the number of what is quiet', async () => {
  const { data: groups } = await service.as('manager', 'setMenuDisturb', { type: 2 })
  const menu_id = groups.flatMap(({ list }) => list).find(({ title }) => title === '联系单')!.id
  const hear = (is_inform: 0 | 1, is_disturb: 0 | 1) =>
    service.as('manager', 'setApplicationNotice', { type: 2, menu_id, content: { is_inform, is_disturb } })

  // Not informed: no message is even stored.
  await hear(0, 0)
  await service.add('worker', '联系单', {})
  expect(told('manager')).toEqual([])
  // Informed but quiet: the message is stored, yet not counted.
  await hear(1, 1)
  await service.add('worker', '联系单', {})
  expect([told('manager').length, await waiting('manager')]).toEqual([1, 0])
  // The earlier message counts again, since quiet kinds are left out when counting and their
  // stored number is untouched.
  await hear(1, 0)
  expect(await waiting('manager')).toBe(1)

  // Muting the whole source takes it out of the total, while the list of sources still shows its
  // own 1.
  await service.as('manager', 'setDisturb', { type: 2, is_open: 1 })
  expect(await waiting('manager')).toBe(0)
  expect(await sources('manager')).toMatchObject([{ is_open: 1, unread_num: 1 }])
  // Unmuting also leaves the manager's settings as the following tests need them.
  await service.as('manager', 'setDisturb', { type: 2, is_open: 0 })
  expect(await waiting('manager')).toBe(1)
})

it('leaves nobody an unread message about what was deleted, but the news of that', async () => {
  const invoice = await service.add('worker', '收发票', {})
  const letter = await service.add('worker', '联系单', {})
  expect(await waiting('manager')).toBe(2)
  await service.as('boss', 'delForm', { id: invoice })
  await service.as('boss', 'shiftDelForm', { id: letter })
  // Both messages of the manager are settled by the deletions. The worker has the news about the
  // letter.
  expect([await waiting('manager'), await waiting('worker')]).toEqual([0, 1])
  // From the bin it goes for good.
  await service.as('boss', 'shiftDelForm', { id: letter })
  // Deleting for good sends no second message and leaves the first one unread.
  expect([told('worker'), await waiting('worker')]).toEqual([['陈建华删除了联系单 联系单'], 1])
})

it('brings a notice to the whole project department, and marks it read for who opens it', async () => {
  const files = Array.from({ length: 30 }, (_, place) => ({ name: '附件', catalog: `/files/${place}.pdf` }))
  const notice = {
    id: '',
    type: 1,
    title: '停水',
    content: '明早八点\n到十点',
    images: '/a.png',
    json_file: JSON.stringify(files),
  }
  const { data } = await service.as('manager', 'createProjectMessage', notice)
  const listed = async (who: Who) => (await service.as(who, 'getProjectMessageList')).data.data[0]
  // The publisher has no unread message about his own notice, so it counts as read for him.
  expect([(await listed('worker'))!.is_read, (await listed('manager'))!.is_read]).toEqual([0, 1])
  expect((await service.as('worker', 'getSystemMessage', place())).data.data).toMatchObject([
    { type: 94, name: '停水', unique: data.id, content: ['明早八点', '到十点'], is_read: 0 },
  ])
  expect(await service.as('neighbour', 'getProjectMessageDetail', { id: data.id })).toMatchObject({
    code: 403,
  })

  await service.as('worker', 'getProjectMessageDetail', { id: data.id })
  expect([(await listed('worker'))!.is_read, await waiting('worker')]).toEqual([1, 0])

  const changed = { ...notice, id: data.id, type: 2, title: '停水改期' }
  // An ordinary member who did not publish the notice may not change it.
  expect(await service.as('worker', 'createProjectMessage', changed)).toMatchObject({ code: 0 })
  // A change is told to followers, so the worker has to follow the notice to have it unread again.
  await service.as('worker', 'attention', { elevancy_id: data.id, type: 2 })
  await service.as('manager', 'createProjectMessage', changed)
  expect(await listed('worker')).toMatchObject({ title: '停水改期', type: 2, is_read: 0 })
  // Also for whoever hadn't read it before, it counts once.
  expect([await waiting('worker'), await waiting('other'), await waiting('manager')]).toEqual([1, 1, 0])
  // The notice is one entry, listed as 95 now that its type is 2.
  expect((await service.as('worker', 'getSystemMessage', place())).data).toMatchObject({
    total: 1,
    data: [{ type: 95, name: '停水改期' }],
  })
  // Whoever has left the project department keeps what he was told, and reads no more of it.
  service.db.run('delete from project_members where user_id = ?', ids.other)
  expect((await service.as('other', 'getSystemMessage', place())).data.data).toMatchObject([
    { name: '停水改期', content: [] },
  ])
})

it('lists what somebody follows, pinned ones first, as long as he may see it', async () => {
  const first = await service.add('worker', '联系单', { 编号: 'LX-7', 主题: '梁' })
  const second = await service.add('worker', '指令单', { 编号: 'ZL-1', 主题: '柱' })
  for (const elevancy_id of [first, second])
    await service.as('manager', 'attention', { elevancy_id, type: 1 })
  const follows = async (keyword = '') =>
    (await service.as('manager', 'focus_list', { keyword })).data.data.map((row) => row)
  expect((await follows()).map(({ title }) => title)).toEqual(['指令单', '联系单'])
  // The keyword is lower case and the number is not, so this also checks that case is ignored.
  expect(await follows('lx')).toMatchObject([{ form_title: 'LX-7 梁', elevancy_id: first }])

  const [, contact] = await follows()
  // Somebody else's follow cannot be removed: the next list still has two entries.
  await service.as('other', 'focus_edit', { id: contact!.id, edit_type: 'del' })
  await service.as('manager', 'focus_edit', { id: contact!.id, edit_type: 'top', is_top: 1 })
  expect((await follows()).map(({ is_top }) => is_top)).toEqual([1, 0])
  await service.as('manager', 'shiftDelForm', { id: first })
  const supplier = await service.add('boss', '供应商库', { 供应商名称: '永固扣件厂' })
  await service.as('manager', 'attention', { elevancy_id: supplier, type: 1 })
  // The pinned letter is in the bin and gone from the list; the rest is ordered by the newest
  // follow.
  expect((await follows()).map(({ title }) => title)).toEqual(['供应商库', '指令单'])
})

// Opening the report itself, without touching the message, has to bring the count from 1 to 0.
it('takes a message back once its receiver has come to the record by another way', async () => {
  const report = { type: 'add', report_id: '', title: '周报', content: '', attachment: '[]' } as const
  const { data } = await service.as('worker', 'addReport', { ...report, receive_user_id: ids.manager })
  expect(told('manager')).toEqual(['马超群提交了汇报 周报'])
  expect(await waiting('manager')).toBe(1)
  await service.as('manager', 'getReportInfo', { id: data.id, update_read: 1 })
  expect(await waiting('manager')).toBe(0)
})
