/*
 * Runs the form list against a small set of records with known columns and checks which ones come
 * back, in what order and with what totals. Four records are saved once before the tests, and the
 * main table of cases turns each answer into a string of letters through `found`, so 'BA' means B
 * first and then A. The tests share one store: those on TITLE count on exactly these four records,
 * so a further record under that title would change their results. The last tests use other
 * titles.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
const TITLE = '设备仪器'
/**
 * Date.UTC counts months from 0, so 4 is May, and the division turns milliseconds into seconds.
 * The four records then lie at the edges of the month: 1 May, 31 May, 1 June and the last second
 * of April.
 */
const MAY = Date.UTC(2024, 4, 1) / 1000
const DAY = 86_400

/** In the order of their saving; each is named by its letter. */
const records: [name: string, columns: Record<string, string | number>][] = [
  ['A', { ext1: '7,12', ext2: '10', ext3: MAY, check_status: 1, price1: '0.1', distinct_val: 5 }],
  ['B', { ext1: '12', ext2: '9', ext3: MAY + 30 * DAY, check_status: 1, price1: '0.2', distinct_val: 5 }],
  ['C', { ext1: '2', ext2: '', ext3: MAY + 31 * DAY, check_status: 2, price1: '1000.5', distinct_val: 6 }],
  ['D', { ext1: '', ext2: 'B-2', ext3: MAY - 1, check_status: 2, price2: '8', check_status2: 3 }],
]

// Saving one by one lets the ids rise from A to D. Adding the id to the time of change makes these
// times differ and D the latest; with equal times the expected order would rest on chance.
beforeAll(async () => {
  books = await startTestRecords()
  for (const [name, columns] of records) {
    await books.add(
      'boss',
      TITLE,
      { 设备名称: name, 备注: `${name} 的 100%_备注` },
      { project_id: 0, ...columns },
    )
  }
  // All were saved in the same second.
  books.db.exec('update form_records set updated_at = updated_at + id')
})
afterAll(() => books.close())

/**
 * The first field of each record holds its letter. An empty string means that nothing was found.
 */
async function found(params: Record<string, string | number>): Promise<string> {
  const { data } = await books.list('worker', TITLE, params)
  return data.map(({ data_object }) => JSON.parse(data_object)[0].value).join('')
}
const entry = (field: string, type: string, val: string | number) => ({
  ext_select: JSON.stringify([{ field, type, val }]),
})

// Sorting ext2 upwards puts the empty text first, then 9 before 10, then 'B-2', hence CBAD. 'find'
// compares whole members: 12 is in both '7,12' and '12', while 1 is in neither. The span
// '2024-05,2024-06' leaves out C, which lies exactly on 1 June. With is_distinct, A gives way to
// the later B of the same distinct_val, while D, which has none, stays.
test.each([
  ['the latest change first', {}, 'DCBA'],
  ['a keyword in any field', { keyword: ' c 的 100%_' }, 'C'],
  ['a keyword with the signs of a pattern', { keyword: '%b%' }, ''],
  ['one state', { check_status: 1 }, 'BA'],
  ['several states', { check_status: '1,2', check_status2: 3 }, 'D'],
  ['an empty filter', { check_status: '' }, 'DCBA'],
  ['the records of a library entry', { distinct_val: 5 }, 'BA'],
  ['the latest of each library entry', { is_distinct: 1 }, 'DCB'],
  ['a column that equals', entry('ext1', 'in', 12), 'B'],
  ['an empty column', entry('ext1', 'in', ''), 'D'],
  ['a member of a list', entry('ext1', 'find', '12'), 'BA'],
  ['no part of a member', entry('ext1', 'find', '1'), ''],
  ['a month up to the next', entry('ext3', 'between', '2024-05,2024-06'), 'BA'],
  ['one month', entry('ext3', 'month_date', '2024-04'), 'D'],
  ['numbers in their order, texts after them', entry('ext2', 'sort', 'asc'), 'CBAD'],
  ['the other way round', { order_key: 'ext2', order_val: 'desc' }, 'DABC'],
  ['several columns', entry('check_status desc,ext3 asc', 'sort', ''), 'DCAB'],
  ['the time of change', entry('updatetime', 'sort', 'asc'), 'ABCD'],
])('a list finds and sorts: %s', async (_, params, names) => {
  expect(await found(params as Record<string, string>)).toBe(names)
})

// 'constructor' is a name that plain objects inherit, so a bare lookup in an object of columns
// would find something under it.
test.each([
  entry('ext1; drop table form_records', 'sort', 'desc'),
  entry('(select password from users)', 'sort', 'asc'),
  entry("ext1') or ('1'='1", 'in', 'x'),
  { order_key: 'ext1', order_val: 'asc, (select 1)' },
  { order_key: 'constructor' },
  entry('id,'.repeat(3000), 'sort', ''),
  { ext_select: '{"field":1}' },
  { ext_select: '[null, 3]' },
])('what no column is called reaches no query: %j', async (params) => {
  // Four letters mean that the senseless condition was dropped and the whole list came back, not
  // that the request failed.
  expect((await found(params as Record<string, string>)).length).toBe(4)
})

test.each([
  {
    ext_select: JSON.stringify(Array.from({ length: 300 }, () => ({ field: 'ext6', type: 'find', val: '' }))),
  },
  { title: '联系单|指令单|签证单|验收单' },
])('a list that would keep everybody else waiting is refused', async (params) => {
  expect(await books.as('worker', 'getFormList', { title: TITLE, ...params })).toMatchObject({ code: 0 })
})

test('totals run over all matching records and not only over the page', async () => {
  const totals = (params: Record<string, string | number>) =>
    books.list('worker', TITLE, { pagesize: 1, ...params })
  // In floating point 0.1 + 0.2 gives 0.30000000000000004, and numbers are compared exactly here,
  // so the sum has to arrive rounded. The second row takes 1000.5 from C and 8 from D.
  expect(await totals({ group_sum_type: 3 })).toMatchObject({
    total: 4,
    last_page: 4,
    sum_price: [
      { check_status: 1, sum_price_1: 0.3, sum_price_2: 0 },
      { check_status: 2, sum_price_1: 1000.5, sum_price_2: 8 },
    ],
  })
  expect(await totals({ group_sum_type: 'check_status', keyword: 'a' })).toMatchObject({
    sum_price: [{ check_status: 1, sum_sbj: 0.1 }],
  })
  expect(await totals({ group_sum_type: 1, check_status2: 3 })).toMatchObject({
    group_count: [{ check_status2: 3, count: 1 }],
    sum_price: [{ sum_sbj: 8 }],
  })
  // None of the four has a cost_num, and the sum is then 0 and not null.
  expect(await totals({ sum_value: 'cost_num' })).toMatchObject({ sum_num: 0 })
})

test('a list pages by 15 where it names no size, and may span titles and project departments', async () => {
  // Sixteen is one more than a page holds, so the second page has a single record.
  for (let number = 1; number <= 16; number++) await books.add('worker', '联系单', { 编号: `L-${number}` })
  await books.add('neighbour', '指令单', { 编号: 'Z-1' }, { project_id: books.other_project })
  expect(await books.list('worker', '联系单')).toMatchObject({ current_page: 1, last_page: 2, total: 16 })
  expect((await books.list('worker', '联系单', { page: 2 })).data).toHaveLength(1)

  const both = { pagesize: 1, project_id: 0 }
  const [latest] = (
    await books.list('boss', '联系单|指令单', { ...both, order_key: 'id', order_val: 'desc' })
  ).data
  expect(latest).toMatchObject({ form_title: '指令单', project_name: '城东中学项目部' })
  expect((await books.list('boss', '联系单|指令单', both)).total).toBe(17)
  // The same request gives the boss 17 records and the neighbour one: project_id 0 spans the
  // project departments that the caller may look into.
  expect((await books.list('neighbour', '联系单|指令单', both)).total).toBe(1)
})

test.each([
  ['验收单', '主题'],
  ['供应合同', '合同名称'],
  ['修订竣工图', '修订内容'],
] as const)('beside the time of the last change of a %s stands who made it', async (title, field) => {
  const id = await books.add('worker', title, { [field]: '闭水试验' })
  // For these titles `username` in the list is the one who saved last, here the manager, and not
  // the worker who added the record.
  await books.saveFields('manager', books.filled(title, { [field]: '闭水试验合格' }), { id })
  const [record] = (await books.list('worker', title)).data
  expect(record?.username).toBe('周志强')
})
