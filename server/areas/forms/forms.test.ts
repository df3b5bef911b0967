/*
 * Follows records through their whole life: saving, loading, editing, referring to each other,
 * deletion and the way back from the recycle bin, together with the special rules of single
 * titles. Most tests save through `add` or `saveFields` and then read the result through `list`
 * and `details`, since both have to show the same state. All share one store, so totals and whole
 * lists hold only as long as no other test leaves records under the same title. Where that could
 * happen, a test compares with the number before or removes its record again.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords, valueIn } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

test('a text comes back as it was typed, in the list, on the detail page and after the next save', async () => {
  // Holds the characters that suffer when a text is encoded once too often or too seldom: & + %
  // quotes, a tag, a line break and a backslash at the very end.
  const text = 'A&B+C 100% "甲" <b>\n第二行 \\'
  const id = await books.add('worker', '联系单', { 编号: 'LX-1', 主题: '管线', 详情: text })
  const inList = (await books.list('worker', '联系单')).data.find((row) => row.id === id)
  expect(valueIn(JSON.parse(inList?.data_object ?? '[]'), '详情')).toBe(text)

  // The detail page gets the fields as objects, while the list delivers them as JSON text that has
  // to be parsed first.
  const { data_object, form_id } = await books.details('worker', id)
  expect(valueIn(data_object, '详情')).toBe(text)
  // Saves exactly what was loaded. A text encoded twice would look right so far and change only
  // with this round.
  await books.saveFields('worker', data_object, { id, form_id: String(form_id) })
  expect(valueIn((await books.details('worker', id)).data_object, '详情')).toBe(text)

  // A page that doesn't write them out may hold a "%26" of the user's own.
  await books.as('worker', 'saveForm', {
    id,
    data_object: JSON.stringify(books.filled('联系单', { 编号: 'LX-1', 详情: 'A&B %26' })),
  })
  // The "%26" has to stay three characters and not become another "&".
  expect(valueIn((await books.details('worker', id)).data_object, '详情')).toBe('A&B %26')
})

test('an edit changes what it sends, and never the title or the project department', async () => {
  const id = await books.add(
    'worker',
    '工期签证',
    { 主题: '雨季' },
    { cost_num: 12, ext2: 'a', distinct_val: 7 },
  )
  const fields = books.filled('工期签证', { 主题: '台风' })
  // Three kinds of columns: cost_num isn't sent and stays 12, ext2 is sent empty and is emptied,
  // and distinct_val keeps its 7 even though an empty value is sent.
  await books.saveFields('worker', fields, { id, ext2: '', distinct_val: '', check_status3: '' })
  expect(await books.details('worker', id)).toMatchObject({ cost_num: '12', ext2: '', distinct_val: '7' })

  // Names another form, title and project department. All three are ignored, while the empty
  // cost_num in the same request is taken over.
  const elsewhere = { id, form_id: 27, title: '联系单', project_id: books.other_project, cost_num: '' }
  await books.saveFields('manager', fields, elsewhere)
  const { form_title, project_id, cost_num, username, last_username } = await books.details('worker', id)
  expect({ form_title, project_id, cost_num }).toEqual({
    form_title: '工期签证',
    project_id: books.project_id,
    cost_num: '',
  })
  // `username` stays with the one who added the record, and `last_username` names the one who
  // saved last.
  expect([username, last_username]).toEqual(['马超群', '周志强'])
})

test('what cannot be stored is refused and leaves nothing behind', async () => {
  // The number before is remembered because the refused saves must not add to it.
  const { total } = await books.list('worker', '签证单')
  const form_id = 29
  const fields = books.filled('签证单', { 编号: 'QZ-0' })
  // Each entry spoils one thing: a number that is a word, a state with more text behind it, fields
  // that are no list or no JSON, a null among the parts of a group, a form that doesn't exist, and
  // a project department of 0 for a title that needs one.
  const senseless: Record<string, string | number>[] = [
    { form_id, price1: '八千' },
    { form_id, check_status: '1 or 1' },
    { form_id, data_object: '{"title":"编号"}' },
    { form_id, data_object: 'nonsense' },
    { form_id, data_object: '[{"title":"附件","type":"分组","arr":[null]}]' },
    { form_id: 9999 },
    { form_id, project_id: 0 },
  ]
  for (const params of senseless) {
    const { code, msg } = await books.saveFields('worker', fields, params)
    // The second argument names the case when the check fails, since all of them run in one loop.
    expect(code, JSON.stringify(params)).toBe(0)
    expect(msg).not.toBe('')
  }
  expect((await books.list('worker', '签证单')).total).toBe(total)
})

test('a record shows who refers to it, until that is deleted', async () => {
  const change = await books.add('worker', '设计变更单', { 编号: 'BG-1', 主题: '加梁' })
  // What the picker keeps of a chosen record. The same id also goes into `checked`, into the
  // `cite_id` of two fields and into the column, and deleting the record has to clear each of
  // these places.
  const link = { id: change, name: 'BG-1', title: '设计变更单', module_id: 31, selected: true }
  const group = { title: '设计变更单', list: [link], checked: [change], show: true }
  const fields = books.filled('指令单', { 编号: 'ZL-1', 主题: '按变更施工', 关联表单: String(change) })
  Object.assign(fields.find((field) => field.title === '关联表单') ?? {}, {
    cite_id: String(change),
    list: [group],
  })
  // As a pick leaves it.
  fields[0]!.cite_id = String(change)
  const params = { form_id: 26, cite_id: change }
  const order = (await books.saveFields('worker', fields, params)).data.id

  // `cite_log` counts the references by project department and title, and `cite_list` holds the
  // records themselves under their title. The shown name joins number and subject: 'ZL-1' and
  // '按变更施工'.
  expect(await books.details('worker', change)).toMatchObject({
    cite_log: [{ project_name: '滨江花园项目部', form_title: '指令单', count: 1 }],
    cite_list: { 指令单: [{ id: order, form_id: 26, form_data_title: 'ZL-1 按变更施工' }] },
  })
  expect((await books.list('worker', '指令单', { cite_id: change })).total).toBe(1)

  expect(await books.as('manager', 'delForm', { id: change })).toMatchObject({ code: 1 })
  // The order outlives the deletion of what it refers to. Its column, its first field and the
  // picker are emptied, so no link leads to a record that is gone.
  const { cite_id, data_object } = await books.details('worker', order)
  expect([cite_id, data_object[0]!.cite_id]).toEqual(['', ''])
  expect(data_object.find((field) => field.type === '添加数据源')).toMatchObject({
    cite_id: '',
    list: [{ list: [], checked: [], show: false }],
  })
})

test('a register keeps its project department for its usage records, counts them and takes them along', async () => {
  const register = await books.add('worker', '零星人工', { 登记簿名称: '木工班' })
  const byUse = JSON.stringify([{ field: 'ext5', type: 'sort', val: 'desc' }])
  // A register without uses has to be found when sorting by the time of use as well, with an empty
  // date.
  const [newest] = (await books.list('worker', '零星人工', { ext_select: byUse })).data
  expect(newest).toMatchObject({ id: register, zhyg_time: '' })
  // The project department is sent empty and comes from the register named in ext1. ext5 holds the
  // day in seconds: '2024-05-01' gives 1714521600.
  const use = (day: string) =>
    books.add(
      'worker',
      '零星人工-添加用工记录',
      { '区域/部位': '三层', 用工日期: day },
      { project_id: '', ext1: register, ext5: Date.parse(day) / 1000 },
    )
  // Awaited in turn, so the use of 1 May is older in the history too. Only its id is needed, for
  // the deletion below.
  const [first] = [await use('2024-05-01'), await use('2024-05-02')]

  const children = await books.list('worker', '零星人工-添加用工记录', {
    ext_select: JSON.stringify([{ field: 'ext1', type: 'in', val: register }]),
  })
  expect(children.total).toBe(2)
  const row = async () => (await books.list('worker', '零星人工')).data.find(({ id }) => id === register)
  // The list adds the number of uses and the day of the latest one to the register. After the
  // deletion the number falls to 1.
  expect(await row()).toMatchObject({ ext6: '2', zhyg_time: '2024-05-02' })
  await books.as('manager', 'delForm', { id: first })
  expect(await row()).toMatchObject({ ext6: '1' })
  const { data } = (await books.as('worker', 'getOperateRecord', { type: 1, unique: register })).data
  // The history of the register also tells of its usage records, newest first, and their deletion
  // doesn't remove the older entries.
  expect(data.map(({ username, info }) => username + info)).toEqual([
    '周志强删除了2024-05-01的用工记录',
    '马超群新建了2024-05-02的用工记录',
    '马超群新建了2024-05-01的用工记录',
    '马超群新建了零星人工',
  ])

  // Somebody has added one since the page was opened.
  expect(await books.as('manager', 'delForm', { id: register, uses: 0 })).toMatchObject({ code: 0 })
  // `uses` is the number that the page has shown. One use is left: 0 is fewer than that and was
  // refused, while 9 isn't and lets the register go together with its use.
  await books.as('manager', 'delForm', { id: register, uses: 9 })
  expect((await books.list('worker', '零星人工-添加用工记录')).total).toBe(0)
})

test('those who run the company bring a record back from the recycle bin for 30 days', async () => {
  const names = ['甲钢厂', '乙钢厂', '丙钢厂']
  const ids = []
  for (const 供应商名称 of names) {
    const id = await books.add('boss', '供应商库', { 供应商名称 }, { project_id: 0 })
    ids.push(id)
    // Asked twice because the first answer got lost: the record stays in the bin.
    for (let time = 0; time < 2; time++) await books.as('boss', 'shiftDelForm', { id, menu_id: 1 })
  }
  const [restored, purged, expired] = ids as [number, number, number]
  // Moves the deletion back by the full 30 days, so this record is just out of time.
  books.db.run('update form_records set deleted_at = deleted_at - 30 * 86400 where id = ?', expired)
  const company = { company_id: books.company_id, page: 1, pagesize: 10 }
  const bin = async (who: 'boss' | 'worker') => books.call('getDelList', company, await books.tokenOf(who))
  const inBin = async () => (await bin('boss')).data.data
  // The lists are compared in full length, so the expired record must be missing. The one deleted
  // later comes first.
  expect(await inBin()).toMatchObject([
    { id: purged, data_title: '乙钢厂', form_title: '供应商库', sy_time_str: '剩余30天' },
    { id: restored },
  ])

  expect((await bin('worker')).code).not.toBe(1)
  // Neither bringing back nor deleting for good is open to the worker. The order matters: both are
  // refused while the record is still in the bin.
  for (const operation of ['save_del', 'shiftDelForm'] as const) {
    expect((await books.as('worker', operation, { id: restored })).code, operation).not.toBe(1)
  }
  expect(await books.as('boss', 'save_del', { id: restored })).toMatchObject({ code: 1 })
  expect(await books.as('boss', 'shiftDelForm', { id: purged })).toMatchObject({ code: 1 })
  expect(await inBin()).toEqual([])
  expect((await books.list('worker', '供应商库')).data.map(({ id }) => id)).toEqual([restored])
  // Removes the last visible record of this title, because a later test expects to find only its
  // own in that list.
  await books.as('boss', 'delForm', { id: restored })
})

test('the recycle bin of a project department is open to who works with its books', async () => {
  const id = await books.add('boss', '联系单', { 编号: 'LX-9', 主题: '停电' })
  const bin = async (who: 'worker' | 'neighbour', keywords = '') =>
    (await books.as(who, 'getDelList', { project_id: books.project_id, keywords })).data?.data
  await books.as('boss', 'shiftDelForm', { id })
  expect(await bin('worker')).toMatchObject([{ id, form_title: '联系单' }])
  // Two kinds of nothing: a keyword without a match gives an empty list, while the neighbour is
  // refused and gets no list at all.
  expect([await bin('worker', '没有'), await bin('neighbour')]).toEqual([[], undefined])

  const right = (codes: string) => books.grant('worker', '联系单', codes)
  // With the right to look alone the record can't be brought back. The full set of codes allows it
  // and also leaves the worker able to work with this title afterwards.
  right('2')
  expect(await books.as('worker', 'save_del', { id })).toMatchObject({ code: 0 })
  right('2,0,3,5,1,4')
  expect(await books.as('worker', 'save_del', { id })).toMatchObject({ code: 1 })
  await books.as('worker', 'shiftDelForm', { id })
  // The second call would delete for good, which the right to delete doesn't cover. It takes the
  // manager.
  expect(await books.as('worker', 'shiftDelForm', { id })).toMatchObject({ msg: '只有管理员可以彻底删除' })
  expect(await books.as('manager', 'shiftDelForm', { id })).toMatchObject({ code: 1 })
  expect(await bin('worker')).toEqual([])
})

test('a library record goes to the recycle bin first, and an invoice folder stays while it holds invoices', async () => {
  const company = { project_id: 0 }
  const id = await books.add('boss', '供应商库', { 供应商名称: '宏盛' }, company)
  // A library record saved without ext1 gets '-1' there.
  expect((await books.list('worker', '供应商库')).data).toMatchObject([{ id, ext1: '-1', project_id: 0 }])
  await books.as('boss', 'shiftDelForm', { id })
  expect((await books.list('worker', '供应商库')).total).toBe(0)
  // The first call only hides the record: it's missing from the list while its row still exists.
  // The second call removes the row.
  expect(books.db.get('select 1 from form_records where id = ?', id)).toBeDefined()
  await books.as('boss', 'shiftDelForm', { id })
  expect(books.db.get('select 1 from form_records where id = ?', id)).toBeUndefined()

  const folder = await books.add('worker', '发票夹', { 发票夹名称: '钢材' })
  // ext1 ties the invoice to its folder. The folder's list entry sums up what is tied to it, here
  // one special invoice of 113 with 13 in price2.
  const invoice = await books.add(
    'worker',
    '收发票',
    { 发票类型: '专用发票', 发票夹: '钢材' },
    { ext1: folder, price1: 113, price2: 13 },
  )
  expect((await books.list('worker', '发票夹')).data).toMatchObject([
    { group_count_50: { zhuanyong: 1, putong: 0 }, group_sum_50: { price_1: 113, price_2: 13 } },
  ])
  expect(await books.as('manager', 'delForm', { id: folder })).toMatchObject({
    code: 0,
    msg: '当前发票夹内有发票暂不支持删除',
  })
  // An invoice in the recycle bin no longer holds its folder, so the folder can now be deleted.
  await books.as('manager', 'shiftDelForm', { id: invoice })
  expect(await books.as('manager', 'delForm', { id: folder })).toMatchObject({ code: 1 })
  // A deleted invoice brings its folder back.
  expect(await books.as('manager', 'save_del', { id: invoice })).toMatchObject({ code: 1 })
  // Without its folder the restored invoice would point to nothing, so the folder must be in the
  // list again and count the invoice.
  expect((await books.list('worker', '发票夹')).data).toMatchObject([
    { ext4: '钢材', group_count_50: { zhuanyong: 1 } },
  ])
})

test('income and expenses keep their own amount and the category that shows', async () => {
  // A `p_id` of 0 makes a category of the top level; the id of another one places it beneath that,
  // as 钢筋 under 材料费.
  const save = async (type: number, title: string, p_id = 0) => {
    const params = { type, title, p_id }
    return (await books.as('manager', 'income_expenses_type_save', params)).data.id
  }
  const material = await save(1, '材料费')
  const steel = await save(1, '钢筋', material)
  const path = 'expenses_type_list'
  const { data: arr } = await books.as('manager', path, { company_id: '' })
  expect(arr).toMatchObject([{ id: material, title: '材料费', children: [{ id: steel, title: '钢筋' }] }])
  expect(await books.as('manager', 'income_expenses_type_save', { type: 1, title: '材料费' })).toMatchObject({
    code: 0,
    msg: '该名称已存在',
  })

  const fields = books.filled('收支明细', { 收支类型: '支出', 支出金额: '120.5' })
  for (const field of fields) {
    // The form has such a dropdown for each direction of money, and `showwhere` tells when it's
    // visible. Only the one for expenses is filled: `value` takes the upper category and `value1`
    // the lower one.
    if (field.showwhere === '收支类型|支出' && field.type === '动态下拉框') {
      Object.assign(field, { arr, value: String(material), value1: String(steel) })
    }
  }
  // price1 and ext1 contradict the fields on purpose. For an expense price1 has to end up empty,
  // and ext1 takes the category of the visible dropdown in place of 99.
  const columns = { form_id: 70, check_status: 2, price1: 50, price2: '120.5', ext1: 99, ext3: 1714521600 }
  const { data } = await books.saveFields('manager', fields, columns)
  expect(await books.details('manager', data.id)).toMatchObject({
    check_status: 2,
    price1: '',
    price2: '120.5',
    ext1: String(material),
    ext2: String(steel),
  })
})

test('a form offers the labels that were entered before, each once', async () => {
  const label = (history_val: string) =>
    books.add(
      'worker',
      '供应合同',
      { 合同名称: '合同', 标签: history_val },
      { history_key: '标签', history_val },
    )
  // Saved one after another so that the order is certain. 钢材 comes twice and is still offered
  // once, yet the search by label finds both contracts that bear it.
  for (const text of ['钢材', '水泥', '钢材']) await label(text)
  const { data } = await books.as('worker', 'getAddLabel', {
    form_id: 51,
    history_key: '标签',
  })
  expect(data).toEqual([{ history_val: '钢材' }, { history_val: '水泥' }])
  expect((await books.list('worker', '供应合同', { keywords3: '钢材' })).total).toBe(2)
})

test('a project department has one main contract', async () => {
  const contract = (合同性质: string, params = {}) =>
    books.saveFields('worker', books.filled('施工合同', { 合同名称: '总包', 合同性质 }), {
      form_id: 20,
      ...params,
    })
  const { id } = (await contract('主合同')).data
  expect(await contract('主合同')).toMatchObject({ code: 0, msg: '项目已有主合同，请选择补充合同' })
  const other = (await contract('补充合同')).data.id
  // Turning the supplementary contract into a main one by an edit is refused just like adding a
  // second one.
  expect(await contract('主合同', { id: other })).toMatchObject({ code: 0 })
  // The contract doesn't count against itself, or the main contract could no longer be edited.
  expect(await contract('主合同', { id })).toMatchObject({ code: 1 })
})

test('an edit keeps the states that other pages have set, and takes those that the form asks for', async () => {
  const id = await books.add('worker', '供应合同', { 合同类型: '固定总价' }, { check_status2: 1 })
  const ended = JSON.stringify([{ check_status3: 1 }])
  await books.as('manager', 'yc_save', { id, save_data: ended })
  // The form sends all three states empty, and which of them are taken over differs from title to
  // title.
  const empty = { check_status: '', check_status2: '', check_status3: '' }
  await books.saveFields('worker', books.filled('供应合同', { 合同类型: '固定单价' }), { id, ...empty })
  // check_status2 goes with the type of contract in the form, so it falls from 1 to 0 when the
  // fixed total price becomes a fixed unit price. check_status3 was set by another page and stays.
  expect(await books.details('worker', id)).toMatchObject({ check_status2: 0, check_status3: 1 })

  const revision = await books.add('worker', '修订竣工图', { 修订内容: '一层' })
  const submitted = JSON.stringify([{ check_status2: 1 }, { check_status: 1 }])
  await books.as('worker', 'yc_save', { id: revision, save_data: submitted })
  // The manager sends the drawing back with a reason. `reamrk` is the column's name as it's
  // spelled throughout, and another spelling would not reach it.
  const returned = JSON.stringify([{ check_status2: 0 }, { check_status: 3 }, { reamrk: '缺图签' }])
  await books.as('manager', 'yc_save', { id: revision, save_data: returned, is_check: 1 })
  await books.saveFields('worker', books.filled('修订竣工图', { 修订内容: '二层' }), {
    id: revision,
    ...empty,
  })
  // The worker's edit must not wipe the return: state, reason and the one who checked are all
  // still there.
  expect(await books.details('worker', revision)).toMatchObject({
    check_status: 3,
    reamrk: '缺图签',
    check_man: '周志强',
  })
})
