/*
 * Drives the task operations through a running test service, as the people of a company would call
 * them, and reads the answers and some tables. One service and one database serve all the tests,
 * so what a test leaves behind is seen by the next; those that count or compare whole lists empty
 * the tables first. The helpers hand out, change, urge and read tasks by role, and the tests
 * follow a task from there through its stages, lists, links and messages.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import { taskRules, type TaskAction } from '../../../src/service/taskRules'
import type { TaskStatus } from '../../../src/service/types/task'
import { startTestRecords, type Who } from '../../testing/testRecords'
import { actionFor } from './change'

type Records = Awaited<ReturnType<typeof startTestRecords>>

let service: Records
/**
 * Empty until beforeAll has run, so it can be used inside tests and helpers but not while the
 * module loads.
 */
const ids = {} as Record<Who, number>

beforeAll(async () => {
  service = await startTestRecords()
  // Clears the tasks that the service starts with; copies, links, remarks and pins refer to tasks
  // with a cascading delete.
  service.db.exec('delete from tasks')
  for (const who of ['boss', 'manager', 'worker', 'other', 'neighbour'] as const) {
    ids[who] = Number((await service.as(who, 'getUserInfo')).data.id)
  }
})
afterAll(() => service.close())

/**
 * The fields of the form as they are sent when nothing is filled in. The time is second 0 in
 * UTC+8, and 0 in end_time stands for no deadline.
 */
const blank = {
  task_details: '',
  task_end_time: '1970-01-01  08:00:00',
  send_man_ids: '',
  form_ids: '',
  form_data_id: '',
  notice_ids: '',
  log_ids: '',
  snapshot_ids: '',
  attachment: '[]',
}

/** The manager gives the worker a task and copies it to the other one. */
async function hand(title: string, values: object = {}): Promise<number> {
  // values come last, so a test can replace any default, even the people.
  const task = {
    ...blank,
    task_title: title,
    principal_man_id: ids.worker,
    send_man_ids: ids.other,
    ...values,
  }
  const { data } = await service.as('manager', 'taskAdd', task)
  return Number(data.id)
}

const info = async (who: Who, task_id: number) => (await service.as(who, 'taskInfo', { task_id })).data

/**
 * Status '' asks for a restart: actionFor knows the target 0 only as an empty text and would
 * refuse "0". The remark is sent in the one field that saveStatus reads for the action.
 */
const change = (who: Who, task_id: number, status: TaskStatus | '', remark = '') =>
  service.as(who, 'saveStatus', {
    task_id,
    status,
    complete_remark: status === 1 ? remark : '',
    reject_remark: status === 2 ? remark : '',
  })

const urge = (who: Who, task_id: number) =>
  service.as(who, 'addUrge', { task_id, status: '', complete_remark: '', reject_remark: '' })

// Rejection sends the task back to the worker, who can then complete it a second time.
it('carries a task through rejection and confirmation, with what was said and done', async () => {
  const contact = await service.add('manager', '联系单', { 编号: 'LX-1', 主题: '梁截面' })
  const id = await hand('复测', {
    task_end_time: '2027-03-01  10:30:00',
    form_data_id: contact,
    attachment: JSON.stringify([
      { id: '1', name: '梁.png', catalog: '/a.png', fileType: 'img' },
      { id: '2', name: '表.pdf', catalog: '/b.pdf', fileType: 'pdf' },
    ]),
  })
  // The two attachments are split by type: the picture goes to images_arr, the PDF to fileList.
  expect(await info('worker', id)).toMatchObject({
    status: 0,
    task_end_time_str: '2027-03-01 10:30',
    send_man_list: [{ id: ids.other }],
    images_arr: ['/a.png'],
    fileList: [{ files: [{ name: '表.pdf', path: '/b.pdf' }] }],
    task_form: [{ form_data_id: contact, from: { title: '联系单', show_title: 'LX-1 梁截面' } }],
  })

  // The order counts, as every step is allowed only from the state that the one before has left.
  for (const [who, status, remark] of [
    ['worker', 1, '已复测'],
    ['manager', 2, '缺照片'],
    ['worker', 1, ''],
    ['manager', 3, ''],
  ] as const) {
    expect(await change(who, id, status, remark)).toMatchObject({ code: 1 })
  }
  // Four changes leave three entries, because a confirmation stores no remark. The second
  // completion is there although its remark is empty.
  expect(await info('manager', id)).toMatchObject({
    status: 3,
    log_list: [
      { save_status: 1, complete_remark: '已复测' },
      { save_status: 2, reject_remark: '缺照片' },
      { save_status: 1, complete_remark: '' },
    ],
  })
  // The history has the latest first and begins with the publication, so four changes give five
  // entries. It is read by someone who only has a copy.
  const { data } = await service.as('other', 'getOperateRecord', { unique: id, type: 0 })
  expect(data.data.map((entry) => entry.info)).toEqual([
    '确认完成了任务',
    '完成了任务',
    '驳回了任务',
    '完成了任务',
    '发布了任务',
  ])
})

it('refuses with a message what somebody may not do, or no longer', async () => {
  const id = await hand('防护补设')
  const refused = async (answer: ReturnType<typeof change>, msg: string) =>
    expect(await answer).toMatchObject({ code: 0, msg })
  // The first two fail on the part in the task: completing is for the worker, withdrawing for the
  // manager. The third is asked by the right person but too early, so the message names the state
  // instead.
  await refused(change('manager', id, 1), '只有负责人可以进行此操作')
  await refused(change('other', id, 4), '只有发起人可以进行此操作')
  await refused(change('manager', id, 3), '任务进行中，不能进行此操作')

  expect(await urge('manager', id)).toMatchObject({ code: 1 })
  // The state would still allow it; the message depends on is_urge, set by the call before.
  await refused(urge('manager', id), '已经催办过了')
  await change('worker', id, 1)
  // The refused rejection must leave the task completed, and the withdrawal that follows starts
  // from there.
  await refused(change('manager', id, 2), '请输入驳回原因')
  await change('manager', id, 4)
  await refused(change('worker', id, 1), '任务已撤回，不能进行此操作')

  // A restart opens the task again and clears the urging, so it could be urged anew.
  await change('manager', id, '')
  expect(await info('manager', id)).toMatchObject({ status: 0, is_urge: 0 })
  // Somebody from outside is turned away with 403, not with code 0 like the refusals above.
  expect(await service.as('neighbour', 'taskInfo', { task_id: id })).toMatchObject({ status: 403 })
})

it('lists and counts the tasks of a person by his part in them, his own pins first', async () => {
  service.db.exec('delete from tasks')
  // Handed out one after the other, so the ids rise and the order by id can be foretold.
  const [first, second, third] = [await hand('一'), await hand('二'), await hand('三 ABC')]
  await change('worker', second, 1)
  await change('manager', second, 3)
  // Only the worker pins the first task; the lists of the others must not change by it.
  await service.as('worker', 'taskTop', { task_id: first, type: 1, state_ing: 1 })

  const list = async (who: Who, type: number, status = '', more = {}) => {
    const query = { type, status, page: 1, pagesize: 10, keyword: '', ...more }
    return (await service.as(who, 'taskList', query)).data.data.map(({ id }) => id)
  }
  // By id alone this would be third, first; the pin turns it round. The second task is confirmed
  // and shows only under 3 and 4.
  expect(await list('worker', 1, '0,1,2')).toEqual([first, third])
  expect(await list('worker', 1, '3,4')).toEqual([second])
  expect(await list('worker', 3)).toEqual([])
  // All three, whatever their status, the newest first, without the worker's pin.
  expect(await list('other', 2)).toEqual([third, second, first])
  expect(await list('manager', 3, '0', { project_id: '' })).toEqual([third, first])
  // Small letters find "三 ABC", as both sides are lowered before they are compared.
  expect(await list('boss', 0, '', { keyword: 'abc' })).toEqual([third])
  expect(await list('boss', 0, '', { principal_man_id: ids.other })).toEqual([])

  // First and third are open, the second has ended. The worker has handed out nothing himself,
  // hence 0.
  const { data } = await service.as('worker', 'taskNum')
  expect(data).toMatchObject({ principal_count_ing: 2, principal_count_end: 1, myfq_count_ing: 0 })
})

// Pages hold two records, and grouping comes after paging, so a page can show fewer groups than
// records.
it('offers the records that somebody may see, beginning with the one from which the task starts', async () => {
  const old = await service.add('manager', '联系单', { 编号: 'LX-2', 主题: '旧' })
  // Three newer records are enough to push the old one off a page of two.
  for (let count = 0; count < 3; count++) await service.add('manager', '指令单', { 编号: `ZL-${count}` })
  const offered = async (who: Who, values: object = {}) =>
    (await service.as(who, 'get_select_list', { menu_id: '', page: 1, pagesize: 2, ...values })).data.data

  expect((await offered('worker')).map(({ name }) => name)).toEqual(['指令单'])
  // The record asked for takes the first place and one 指令单 the second, which makes two groups out
  // of two records.
  expect(await offered('worker', { target_id: old })).toMatchObject([
    { name: '联系单', arrays: [{ id: old, form_data_title: 'LX-2 旧' }] },
    { name: '指令单' },
  ])
  // An order is no form: it enters the list with form_id 0 and an empty name, so its title and
  // name come from nameOfRecord.
  const order = service.db.get<{ id: number; order_sn: string }>('select id, order_sn from purchase_orders')!
  expect(await offered('worker', { target_id: order.id })).toMatchObject([
    {
      name: '采购订单',
      arrays: [{ id: order.id, form_data_title: expect.stringContaining(order.order_sn) }],
    },
    { name: '指令单' },
  ])
  service.grant('other', '指令单', '')
  // Rights are applied before the page is cut. Without 指令单 the page is filled by 联系单 instead of
  // staying empty.
  expect((await offered('other')).map(({ name }) => name)).toEqual(['联系单'])
})

it('has a call for each action', () => {
  const actions = (Object.keys(taskRules) as TaskAction[]).filter((action) => action !== 'urge')
  // Goes from each action to its target and back. If two actions had the same target, actionFor
  // would find the first for both and the lists would differ.
  expect(actions.map((action) => actionFor(String(taskRules[action].to || '')))).toEqual(actions)
})

// Being responsible outweighs the copy: the worker gets the message about the assignment and no
// second one.
it('tells whoever is responsible once, though he is among the copies, too', async () => {
  service.db.exec('delete from messages; delete from message_counts')
  await hand('清运', { send_man_ids: [ids.worker, ids.other].join() })
  expect(service.db.all('select user_id, text from messages order by id')).toEqual([
    { user_id: ids.worker, text: '周志强给您安排了任务' },
    { user_id: ids.other, text: '周志强抄送给您一个任务' },
  ])
})

// Sending the form again with the same request_id corrects the task instead of adding another.
it('leaves no number with whoever was responsible before the initiator corrected himself', async () => {
  service.db.exec('delete from messages; delete from message_counts')
  const unread = async (who: Who) =>
    (await service.as(who, 'getMessageList')).data.data.map(({ unread_num }) => unread_num)
  const id = await hand('清理基坑', { request_id: 'pit' })
  expect([await unread('worker'), await unread('other')]).toEqual([[1], [1]])
  const corrected = { request_id: 'pit', principal_man_id: ids.other, send_man_ids: '' }
  // The other one was first told of a copy and is now responsible. His number has to be 1 again,
  // not 2, while the worker's falls to 0.
  expect(await hand('清理基坑', corrected)).toBe(id)
  // The project department stays in his list.
  expect([await unread('worker'), await unread('other')]).toEqual([[0], [1]])
  // Once the initiator has left, it is his successor's.
  service.db.run('update tasks set user_id = ? where id = ?', ids.boss, id)
  // The same request_id once more, but the task now belongs to the boss: the manager's correction
  // is refused and the title stays as it was.
  const late = { ...blank, task_title: '清理', principal_man_id: ids.worker, request_id: 'pit' }
  expect(await service.as('manager', 'taskAdd', late)).toMatchObject({ code: 0 })
  expect(await info('boss', id)).toMatchObject({ task_title: '清理基坑' })
})
