/*
 * Checks who may see, add, change, delete and follow records, and what happens to them when their
 * project department is dissolved. A test saves a record as somebody who may, then changes the
 * rights or the caller and tries again. Two refusals are kept apart: code 0 with status 200 for a
 * member who lacks the right to a deed, and 403 for callers from outside the project department or
 * without any right to look. All tests share one store, and the last one dissolves the project
 * department, so it has to stay last.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords, type Who } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/**
 * The answer to a member who may look but not do this. The status stays 200, so callers have to
 * read `code`.
 */
const REFUSED = { status: 200, code: 0, msg: '您暂无权限，请联系管理员' }

test('each deed needs its right, and a refused one changes nothing', async () => {
  const id = await books.add('worker', '供应合同', { 合同名称: '钢材' })
  const before = await books.details('worker', id)
  // Tries the four deeds in the order in which they are written. Deleting comes last because the
  // others need the record, and for the same reason the grant that allows it is the last one
  // tried.
  const deeds = async (who: Who) => {
    const save = (params: Record<string, string | number>) =>
      books.saveFields(who, books.filled('供应合同', { 合同名称: '改' }), params)
    return {
      add: (await save({ form_id: 51 })).code,
      edit: (await save({ id })).code,
      step: (await books.as(who, 'setRecord', { form_data_id: id, field: 'ext4', value: who })).code,
      delete: (await books.as(who, 'delForm', { id })).code,
    }
  }

  books.grant('other', '供应合同', '2')
  expect(await deeds('other')).toEqual({ add: 0, edit: 0, step: 0, delete: 0 })
  // A code of 0 could have other causes, so this pins the message of a missing right.
  expect(await books.saveFields('other', [], { form_id: 51 })).toMatchObject(REFUSED)
  expect(await books.details('worker', id)).toEqual(before)
  // A total of 1 shows that the refused adding left no second record. The right within the project
  // department arrives as `project_auth`, apart from `auth`, which is empty here.
  expect(await books.list('other', '供应合同')).toMatchObject({ total: 1, auth: '', project_auth: '2' })

  // Each grant replaces the one before. Code 0 opens adding, editing and steps together, 3 and 5
  // change nothing for these four deeds, and deleting works once 1 and 4 have joined them.
  books.grant('other', '供应合同', '2,0')
  expect(await deeds('other')).toEqual({ add: 1, edit: 1, step: 1, delete: 0 })
  books.grant('other', '供应合同', '2,0,3,5')
  expect(await deeds('other')).toEqual({ add: 1, edit: 1, step: 1, delete: 0 })
  books.grant('other', '供应合同', '2,0,3,5,1,4')
  expect(await deeds('other')).toEqual({ add: 1, edit: 1, step: 1, delete: 1 })
})

test('whoever may add can correct too, but not delete', async () => {
  books.grant('other', '指令单', '2,0')
  const id = await books.add('other', '指令单', { 编号: 'ZL-1' })
  expect(await books.saveFields('other', books.filled('指令单', { 编号: 'ZL-2' }), { id })).toMatchObject({
    code: 1,
  })
  // Having made the record gives no right to delete it.
  expect(await books.as('other', 'delForm', { id })).toMatchObject(REFUSED)
})

test("who may use the company's list of leftovers can open them, whichever project department they lie in", async () => {
  const id = await books.add('boss', '余料信息', { 统计日期: '2026-05-01' })
  // Writes the right straight into the membership row with project_id 0, which belongs to the
  // company and not to a project department.
  const allow = (auth: string) =>
    books.db.run(
      `update application_members set auth = ? where project_id = 0
         and user_id = (select id from users where mobile = '13800000004')
         and application_id = (select id from applications where title = '项目余料')`,
      auth,
    )
  // The first door reads the record, the second saves it. With '0,1' only reading opens, and
  // saving needs the 3 as well.
  const doors = async () => [
    (await books.as('neighbour', 'getFormDetails', { id })).code,
    (await books.saveFields('neighbour', books.filled('余料信息', {}), { id })).code,
  ]
  allow('')
  expect(await doors()).toEqual([403, 403])
  allow('0,1')
  expect(await doors()).toEqual([1, 403])
  allow('0,1,3')
  expect(await doors()).toEqual([1, 1])
})

test('nobody reaches the records of a project department without belonging to it', async () => {
  const id = await books.add('worker', '联系单', { 编号: 'LX-1' })
  const stranger = await books.register('13900000099', '外人')
  // The stranger has an account but belongs to no company here. Leaving the project department
  // empty must not get round the check, so both ways are tried.
  const asStranger = (project_id: number | '') =>
    books.call('getFormList', { title: '联系单', company_id: books.company_id, project_id }, stranger.token)
  expect(await asStranger(books.project_id)).toMatchObject({ status: 403, code: 403 })
  expect(await asStranger('')).toMatchObject({ status: 403, code: 403 })

  // The neighbour names the own project department, the record is still that of the other.
  const own = { id, project_id: books.other_project }
  // The department in which the record lies decides, not the one named in the request.
  for (const operation of ['getFormDetails', 'delForm'] as const) {
    expect(await books.as('neighbour', operation, own)).toMatchObject({ status: 403 })
  }
  expect(await books.saveFields('neighbour', [], own)).toMatchObject({ status: 403 })

  // Belonging to the project department isn't enough either: with an empty right the list and the
  // single record are both closed.
  books.grant('other', '联系单', '')
  expect(await books.as('other', 'getFormList', { title: '联系单' })).toMatchObject({
    status: 403,
  })
  expect(await books.as('other', 'getFormDetails', { id })).toMatchObject({ status: 403 })
})

test('writing what is there already needs no right, because pages do it for everybody who looks', async () => {
  const id = await books.add('worker', '零星人工', { 登记簿名称: '木工班' })
  // The right is set under 用工台账, although the record itself has the title 零星人工.
  books.grant('other', '用工台账', '2')
  const write = (field: 'ext3' | 'ext6', value: string) =>
    books.as('other', 'setRecord', { form_data_id: id, field, value })
  // ext3 is still empty, so writing '' changes nothing and passes with the right to look alone.
  // Writing '5' would be a change and is refused.
  expect(await write('ext3', '')).toMatchObject({ code: 1 })
  expect(await write('ext3', '5')).toMatchObject(REFUSED)

  // In another project department the page finds no uses.
  await books.add('worker', '零星人工-添加用工记录', {}, { ext1: id, ext5: 1714521600 })
  expect(await write('ext6', '0')).toMatchObject({ code: 1 })
  // The count of uses comes from the usage records, so the '0' was answered with success but
  // didn't replace the 1.
  expect((await books.details('worker', id)).ext6).toBe('1')
})

test('a record can be followed and shows what was done to it', async () => {
  const id = await books.add('worker', '联系单', { 编号: 'LX-2' })
  // The same call follows and unfollows in turn, so sending it twice ends where it began.
  const follow = () => books.as('manager', 'attention', { elevancy_id: id, type: 1 })
  expect(await follow()).toMatchObject({ code: 1, msg: '关注成功' })
  expect((await books.details('manager', id)).force_id).toBeGreaterThan(0)
  // `force_id` depends on who asks: the manager's following doesn't show for the worker, who gets
  // an empty text.
  expect((await books.details('worker', id)).force_id).toBe('')
  expect(await follow()).toMatchObject({ code: 1, msg: '已取消关注' })
  expect((await books.details('manager', id)).force_id).toBe('')

  await books.saveFields('manager', books.filled('联系单', { 编号: 'LX-3' }), { id })
  const history = { type: 1, unique: id, page: 1, pagesize: 10 }
  // The newest entry comes first. Following and unfollowing left no entry, so the total is 2: the
  // adding and the edit.
  expect((await books.as('worker', 'getOperateRecord', history)).data).toMatchObject({
    total: 2,
    data: [
      { username: '周志强', info: '修改了联系单' },
      { username: '马超群', info: '新建了联系单' },
    ],
  })
  expect(await books.as('neighbour', 'getOperateRecord', history)).toMatchObject({
    status: 403,
  })
})

test('a record has a folder in the drive, and both go with the project department', async () => {
  const id = await books.add('worker', '签证单', { 编号: 'QZ-1' })
  const { dish_id } = await books.details('worker', id)
  // Type 2, the default, is used for files, and type 1 for a folder that can hold others. The
  // returned id serves as `parent_id` for what goes into it.
  const store = async (name: string, parent_id: number, size: number, type: 1 | 2 = 2) => {
    const entry = { name, parent_id, size, type, catalog: '/files/a' }
    return (await books.as('worker', 'add_dish', entry)).data.id
  }
  await store('照片.png', dish_id, 100.5)
  const drawings = await store('图纸', dish_id, 0, 1)
  await store('附图.pdf', drawings, 20)
  // Whoever uses the book can be given more in one of the folders.
  const people = (await books.as('worker', 'dish_staff_list', { dish_id })).data.list
  const colleague = people.find(({ username }) => username !== '马超群')!
  const more = { dish_id: drawings, user_ids: String(colleague.user_id), types: 'edit_dish_id' }
  // Both callers give the same person the same right, so the second call also shows that a
  // repetition doesn't fail.
  for (const who of ['worker', 'boss'] as const) {
    expect(await books.as(who, 'add_dish_staff', more)).toMatchObject({ code: 1 })
  }
  // The size counts what lies deeper too: 100.5 in the folder itself and 20 in the folder within
  // it make 120.5.
  expect((await books.details('worker', id)).size_num).toBe(120.5)
  const folder = await books.as('worker', 'dish_list', { parent_id: dish_id, types: '0,1,2' })
  expect(folder.data).toMatchObject({ info: { size_count: 120.5 }, get_dish_type: 'edit_dish_id' })
  expect(await books.as('neighbour', 'dish_list', { parent_id: dish_id })).toMatchObject({ status: 403 })

  // With project_id 0 the record belongs to the company and has to outlive the project department.
  const library = await books.add('boss', '物料库', { 物料名称: '水泥' }, { project_id: 0 })
  await books.as('boss', 'checkPassword', { password: 'sample' })
  expect(await books.as('boss', 'dissolveProject')).toMatchObject({ code: 1 })
  // The query has no condition, so the records left by all the tests above must be gone as well.
  // Another record with project_id 0 saved earlier in these tests would break this line.
  expect(books.db.all('select id from form_records')).toEqual([{ id: library }])
  expect(books.db.all('select id from drive_items where project_id = ?', books.project_id)).toEqual([])
})
