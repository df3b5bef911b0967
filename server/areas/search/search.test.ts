/*
 * Checks the search across people, libraries and records, and the list filters that share its text
 * matching. The tests use one database in turn, and the rights that the first test takes from the
 * worker stay taken. The search helper reduces each list of a reply to the texts shown, so that an
 * expectation covers hits, wording and order at once.
 */
import { afterAll, expect, test } from 'vitest'
import { formsFamily } from '../forms'
import { startTestRecords, type Who } from '../../testing/testRecords'

const { as, add, db, filled, grant, list, saveFields, close } = await startTestRecords()
afterAll(close)

interface Hits {
  data: { search_all_data?: string; username?: string }[]
}

/** What each list holds, by its shown text. */
async function search(who: Who, keywords: string, params: Record<string, number> = {}) {
  const { data } = await as<Record<string, Hits>>(who, 'searchAllDate', {
    keywords,
    type: 0,
    page: 1,
    pagesize: 20,
    ...params,
  })
  // A record shows search_all_data; a person has none and is shown by username.
  return Object.fromEntries(
    Object.entries(data).map(([list, { data: hits }]) => [
      list,
      hits.map(({ search_all_data, username }) => search_all_data ?? username),
    ]),
  )
}

test('one text finds people, library entries and records, each where the caller may look', async () => {
  await add('boss', '供应商库', { 供应商名称: '大勇(钢)构件厂' })
  const id = await add('worker', '施工合同', { 合同名称: '厂房合同', 备注: '含 (钢)结构' })
  const nothing = { getProjectMessageList: [], lxr_list: [], dish_list: [] }
  const library = ['大勇(钢)构件厂']
  const record = ['厂房合同 含 (钢)结构']

  // Type 0 asks for the five lists together, and toEqual also demands that the other three be
  // empty. The brackets in the keyword must be taken as plain text.
  expect(await search('worker', '(钢)')).toEqual({ ...nothing, form_list_1: library, form_list_2: record })
  expect(await search('boss', '(钢)', { project_id: 0 })).toMatchObject({ form_list_2: record })
  // The neighbour searches from the company side too, but the contract's project department isn't
  // among his.
  expect(await search('neighbour', '(钢)', { project_id: 0 })).toMatchObject({ form_list_2: [] })
  expect(await search('worker', '群', { type: 2 })).toEqual({ lxr_list: ['马超群'] })

  // Whom the address book is closed to finds colleagues in his project department alone.
  db.run(
    'update company_members set auth = 2 where user_id = (select id from users where username = ?)',
    '马超群',
  )
  // With project_id 0 the address book itself is needed. Its refusal must end as an empty list,
  // not as an error for the whole search.
  expect(await search('worker', '群', { type: 2, project_id: 0 })).toEqual({ lxr_list: [] })
  expect(await search('worker', '群', { type: 2 })).toEqual({ lxr_list: ['马超群'] })

  // An empty grant takes away the worker's view of the contracts; the library belongs to another
  // application and is still found.
  grant('worker', '施工合同', '')
  expect(await search('worker', '(钢)')).toMatchObject({ form_list_1: library, form_list_2: [] })
  await as('boss', 'delForm', { id })
  expect(await search('boss', '(钢)')).toMatchObject({ form_list_2: [] })
})

test('any piece of a text is found, as it stands now, also in records from before there was an index', async () => {
  const found = async (keywords: string) => (await search('boss', keywords)).form_list_2
  const id = await add('worker', '联系单', { 编号: 'LX-7', 主题: '基坑 A"区 降水\n夜间值守' })
  // Covers single characters, other letter case, a quotation mark, text running from one field
  // into the next, and a line break written as a space.
  const pieces = ['坑', '守', '降水', 'a"区 降', '基坑 A"区 降水', 'lx-7', '间值守', 'LX-7 基坑', '降水 夜间']
  const findAll = async () => (await Promise.all(pieces.map(found))).flat()
  expect(await findAll()).toHaveLength(pieces.length)
  // These two characters meet only across the line break, which must not be dropped.
  expect(await found('水夜')).toEqual([])
  // Both characters occur, but in the opposite order.
  expect(await found('坑基')).toEqual([])

  // Emptying the index imitates records older than it: nothing is found until upgrade fills it
  // again from the records.
  db.exec('delete from record_texts')
  expect(await findAll()).toEqual([])
  formsFamily.upgrade?.(db)
  expect(await findAll()).toHaveLength(pieces.length)

  await saveFields('worker', filled('联系单', { 编号: 'LX-7', 主题: '土方外运' }), { id })
  // A change must take the old words out of the index as well as add the new ones.
  expect(await found('降水')).toEqual([])
  expect(await found('土方')).toEqual(['LX-7 土方外运'])
  expect(await list('boss', '联系单', { keyword: '方外' })).toMatchObject({ total: 1 })
})

test('orders, inquiries and ledgers are found where the caller may open them, and nowhere else', async () => {
  const order = {
    type: 1,
    plan_time: '2027-02-01',
    remark: '',
    attachment: '[]',
    form_object: '[]',
    form_ids: '',
  }
  const item = { title: '探伤 Φ25', material_id: '', num: '2', unit: '台', brand: '', item_remark: '' }
  // The text sought stands in the second item, so the whole line of items has to be searched and
  // shown.
  await as('worker', 'savePurchaseForm', { ...order, item: JSON.stringify([{ ...item, title: '砂' }, item]) })
  await as('worker', 'saveCompareData', {
    ...{ type: 1, content: '钢梁探伤', desc: '', attachment: '[]', form_object: '[]', form_ids: '' },
  })
  const ledger = { relate_man: '赵大勇', relate_phone: '', work_type: '[]' }
  await as('worker', 'editEmploymentLedger', { ...ledger, title: '探伤班组' })
  await as('worker', 'editMachineryLedger', { ...ledger, title: '探伤车' })
  const found = async (who: Who, keywords: string, params = {}) =>
    (await search(who, keywords, { type: 4, ...params })).form_list_2

  // Newest first, the reverse of the order in which they were saved above.
  const all = ['探伤车', '探伤班组', '钢梁探伤', expect.stringMatching(/^CG\d+ 砂 2台；探伤 Φ25 2台$/)]
  expect(await found('worker', '探伤')).toEqual(all)
  expect(await found('worker', '探伤', { project_id: 0 })).toEqual(all)
  expect(await found('worker', '大勇')).toEqual(['探伤车 赵大勇', '探伤班组 赵大勇'])
  for (const word of ['探伤', '大勇']) {
    // Each text shown, used as a keyword, must lead back to its one record, even where it joins a
    // name and another line, as in 探伤车 赵大勇.
    for (const shown of (await found('worker', word))!) expect(await found('worker', shown!)).toHaveLength(1)
  }
  expect(await found('neighbour', '探伤', { project_id: 0 })).toEqual([])
  const applications = ['采购订单', '询价比价', '用工台账', '机械台账'] as const
  // The applications are closed from the oldest hit to the newest, so the list loses its last
  // entry each time: index 0 leaves three hits, index 3 none.
  for (const [index, application] of applications.entries()) {
    grant('worker', application, '')
    expect(await found('worker', '探伤')).toEqual(all.slice(0, 3 - index))
  }
})

test('a record is found by its name and by its sums as they are shown', async () => {
  await add('boss', '设备仪器', { 设备名称: '水准仪', 设备编号: 'SB-018' })
  expect(await search('boss', 'SB-018 水准仪')).toMatchObject({ form_list_1: ['SB-018 水准仪'] })

  await add('boss', '工程保险', { 保单名称: '一期', 保费合计: '51650' })
  // The phone number contains 51650 and the sum differs by its sign and decimals, so neither may
  // turn up when 51,650 is sought.
  await add('boss', '工程保险', { 保单名称: '二期', 保费合计: '-51650.5', 备注: '电话 13851650000' })
  const found = async (keywords: string) => (await search('boss', keywords)).form_list_2
  expect(await found('¥51,650.00')).toEqual(['一期 51650'])
  expect(await found('51,650')).toEqual(['一期 51650'])
  // The sign stands before the currency mark here, while the stored value is -51650.5.
  expect(await found('-¥51,650.50')).toEqual(['二期 -51650.5'])
  expect(await list('boss', '工程保险', { keyword: '¥51,650.00' })).toMatchObject({ total: 1 })
})

test.each([
  [{ 收支类型: '支出', 支出日期: '2027-03-05' }, '2027-03-05'],
  [{ 收支类型: '支出', 支出日期: '2027-03-06', 支出说明: '班组工资' }, '班组工资 2027-03-06'],
  // It was an income before.
  [{ 收支类型: '支出', 支出日期: '2027-03-07', 收款日期: '2027-02-01', 收款说明: '进度款' }, '2027-03-07'],
])('an entry of the ledger is called by what belongs to its kind: %o', async (values, name) => {
  // The name joins the description and date of the record's own kind. In the third case the
  // filled-in 收款 fields belong to the other kind and must stay out of it.
  const id = await add('boss', '收支明细', values)
  expect(formsFamily.nameRecord?.(db, id)).toMatchObject({ name })
})
