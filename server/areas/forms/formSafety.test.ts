/*
 * Tries requests that a regular page wouldn't send, such as foreign ids, misshapen fields, huge
 * texts and impossible times, and checks that they are turned down without harm to other records.
 * Outsiders get an account and a company of their own, so that it's the tie to the record that
 * stops them and not a missing login. The other tests call as members whose rights or contents
 * don't fit. All share one store, so the records of one test are still there for the next.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

test('a stranger who names a record neither sees it nor leaves a trace on it', async () => {
  const id = await books.add('worker', '供应合同', { 合同名称: '钢材' })
  const { id: super_admin_id, token } = await books.register('13900000099', '外人')
  const company = await books.call('createCompany', { name: '外企' }, token)
  const { company_id } = company.data
  const project = await books.call(
    'createProject',
    { company_id, super_admin_id, project_name: '外部', project_department_name: '外部工程' },
    token,
  )
  const there = { company_id, project_id: project.data.project_id }
  // `naming` is spread last, so a test can add the foreign id to an otherwise valid request in the
  // stranger's own project department.
  const save = (naming: object) => books.call('saveForm', { ...there, data_object: '[]', ...naming }, token)
  expect(await save({ form_id: 55, ext1: id })).toMatchObject({
    code: 0,
    msg: '所选物料已不在物料库中，请重新选择',
  })
  // A foreign `cite_id` doesn't make saving fail. What counts is that the worker's record shows no
  // trace of it afterwards: its `cite_log` and `cite_list` stay empty.
  expect(await save({ form_id: 27, cite_id: id })).toMatchObject({ code: 1 })
  expect((await books.call('kc_list', there, token)).data.list).toEqual([])
  expect(await books.details('worker', id)).toMatchObject({ cite_log: [], cite_list: {} })
  // What is there already may be written by everybody who may look, so it must not tell others that they guessed it.
  const guess = { form_data_id: id, field: 'price1', value: '' }
  expect(await books.call('setRecord', guess, token)).toMatchObject({ status: 403 })
})

test('a right on one application opens no other', async () => {
  const id = await books.add('worker', '联系单', { 编号: 'LX-1' })
  const invoice = await books.add('worker', '开发票', {}, { cite_id: id })
  const issuer = await books.as('worker', 'payee_payer_save', { type: 1, title: '甲公司' })
  expect(issuer).toMatchObject({ code: 1 })
  const issuers = async () => (await books.as('other', 'payee_payer_list', { type: 1 })).data
  const historyOf = async (unique: number) => (await books.as('other', 'getOperateRecord', { unique })).status

  // Before the right is taken away the invoice does show, which proves that the empty list further
  // down comes from the right.
  expect((await books.details('other', id)).cite_list).toMatchObject({ 开发票: [{ id: invoice }] })

  books.grant('other', '开发票', '')
  const { cite_list, cite_log } = await books.details('other', id)
  expect(cite_list).toEqual({})
  // The number of referring records still shows; the entries themselves are what the missing right
  // hides.
  expect(cite_log).toMatchObject([{ count: 1 }])
  const both = await books.list('other', '联系单|开发票', { project_id: 0 })
  // Where several titles are asked for, those without a right are left out, and the list as a
  // whole isn't refused.
  expect(both.data.map((record) => record.id)).toEqual([id])
  expect([await historyOf(id), await historyOf(invoice)]).toEqual([200, 403])
  expect(await issuers()).toEqual([])
  books.grant('other', '开发票', '0')
  expect(await issuers()).toMatchObject([{ title: '甲公司' }])
})

// Each case breaks the shape that its type of field needs, for example null where an entry is
// expected. In the last one `toString` is no function, so turning the object into a text would
// throw. The refusal has to be an ordinary answer with code 0.
test.each([
  { type: '动态下拉框', arr: 5 },
  { type: '动态下拉框', arr: [{ id: 1, children: [null] }] },
  { type: '添加数据源', list: 5 },
  { type: '添加数据源', list: [{ list: [null] }] },
  { type: '分组', arr: [{ type: '输入框' }] },
  { type: '分组', value: [null] },
  { type: '输入框', value: { text: 'LX-1' } },
  { type: '备注', option: [null] },
  { type: '图片', value: 'a.png' },
  { type: '分组', value: [{ 名称: { toString: 1 } }] },
])('fields that could not be read again are refused: %j', async (field) => {
  const data_object = JSON.stringify([{ title: '编号', ...field }])
  expect(await books.as('worker', 'saveForm', { form_id: 27, data_object })).toMatchObject({
    status: 200,
    code: 0,
  })
})

test('a record has a size that lists can bear, and no list gives more than one answer can hold', async () => {
  const save = (fields: unknown) =>
    books.as('worker', 'saveForm', { form_id: 27, data_object: JSON.stringify(fields) })
  let nested: unknown = ''
  // Wraps the value in 2000 arrays. The text stays short, so a limit on length alone wouldn't
  // catch it, while code that calls itself for every level could run out of stack.
  for (let depth = 0; depth < 2000; depth++) nested = [nested]
  expect(await save([{ title: '编号', value: nested }])).toMatchObject({ status: 200, code: 0 })
  expect(await save([{ title: '编号', value: 'x'.repeat(500_000) }])).toMatchObject({ status: 200, code: 0 })
  const ext_select = JSON.stringify([{ field: 'ext1', type: 'in', val: nested }])
  // Whether the filter finds anything doesn't matter here; the request just has to be answered
  // normally.
  expect(await books.as('worker', 'getFormList', { title: '联系单', ext_select })).toMatchObject({
    status: 200,
  })

  // A large one comes to the list without its long texts.
  await books.add('worker', '领用', { 领用方: '木工班', 备注: '长'.repeat(100_000) })
  const { data } = await books.list('worker', '领用')
  expect(data).toMatchObject([{ form_title: '领用' }])
  // 100,000 characters can be saved, but the list has to stay below 20,000 for the record and
  // still keep its short fields.
  expect(data[0]!.data_object).toContain('木工班')
  expect(data[0]!.data_object.length).toBeLessThan(20_000)

  const id = await books.add('worker', '指令单', {})
  // hex() writes two characters for each byte, so the contents become 52 million characters. They
  // go straight into the table because saving refuses far smaller ones, as the 500,000 above show.
  books.db.run('update form_contents set data_object = hex(zeroblob(26000000)) where record_id = ?', id)
  expect(await books.as('worker', 'getFormList', { title: '指令单' })).toMatchObject({ status: 200, code: 0 })
})

test('a usage record stays in its register, whose list survives any time of use', async () => {
  // The entries of the array are awaited in turn, so the first register gets the lower id.
  const [first, second] = [
    await books.add('worker', '零星人工', { 登记簿名称: '木工班' }),
    await books.add('worker', '零星人工', { 登记簿名称: '钢筋班' }),
  ]
  // Read as seconds, the time lies far beyond what a Date can hold. Formatting it without a check
  // would throw and take the whole list with it.
  const use = await books.saveFields('worker', [], { form_id: 43, ext1: first, ext5: '9999999999999999' })
  const move = { form_data_id: use.data.id, field: 'ext1', value: second }
  expect(await books.as('worker', 'setRecord', move)).toMatchObject({ code: 0 })
  // The use is still counted in the first register, and its impossible time comes out as an empty
  // text. Sorting by id without a direction runs upwards.
  expect((await books.list('worker', '零星人工', { order_key: 'id' })).data).toMatchObject([
    { id: first, ext6: '1', zhyg_time: '' },
    { id: second, ext6: '' },
  ])
})
