/*
 * Checks how links between form records are stored, shown and pruned, along with neighbouring
 * rules on options, deletion and paused applications. One set of test records is started before
 * the tests and closed after them, so grants, records and settings left by one test are there for
 * the next. A typical path builds fields with linking, saves them as one user, then reads them
 * back through details as the same or another user.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { FormField } from '../../../src/service/types/formField'
import { linksTo } from '../../sample/writer'
import { startTestRecords } from '../../testing/testRecords'
import { fieldOf } from './fields'
import { templateOf, type FormName } from './templates'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/**
 * Object.assign changes the link field inside the filled fields, so the returned array carries the
 * links. The form needs a field 关联表单, or the assignment throws.
 */
const linking = (title: FormName, ...links: { id: number; title: string; name: string }[]) => {
  const fields = books.filled(title, { 编号: 'YS-1' })
  Object.assign(
    fieldOf(fields, '关联表单')!,
    linksTo(...links.map((link) => ({ ...link, values: {} }))).properties,
  )
  return fields
}

/**
 * Names come group by group, in the order of the links. A form without a link field gives [], a
 * link field without a list gives undefined.
 */
const namesIn = (fields: FormField[]) => {
  const field = fieldOf(fields, '关联表单')
  return field?.type === '添加数据源' ? field.list?.flatMap(({ list }) => list.map(({ name }) => name)) : []
}

test('links show present names to those who may see the records, and outlast a change by others', async () => {
  const order = await books.add('worker', '指令单', { 编号: 'ZL-1', 主题: '停工' })
  const sheet = await books.add('worker', '联系单', { 编号: 'LX-1' })
  const links = [
    { id: order, title: '指令单', name: 'ZL-1  停工' },
    { id: sheet, title: '联系单', name: 'LX-1' },
  ]
  const { data } = await books.saveFields('worker', linking('验收单', ...links), {
    form_id: 28,
    cite_id: `${order},${sheet}`,
  })
  const { id } = data
  await books.saveFields('worker', books.filled('指令单', { 编号: 'ZL-1', 主题: '复工' }), { id: order })
  // The name sent at saving had two spaces and the old subject; what comes back is built from the
  // record as it is now.
  expect(namesIn((await books.details('worker', id)).data_object)).toEqual(['ZL-1 复工', 'LX-1'])
  expect((await books.list('worker', '验收单')).data[0]!.data_object).not.toContain('停工')

  // Whoever may not see the one takes out the other.
  books.grant('other', '指令单', '')
  const seen = (await books.details('other', id)).data_object
  expect(namesIn(seen)).toEqual(['LX-1'])
  // This caller empties the links he was shown, which takes out the sheet. The order, hidden from
  // him, is put back by keepHidden into both the field and cite_id.
  expect(await books.saveFields('other', linking('验收单'), { id, cite_id: '' })).toMatchObject({ code: 1 })
  const { data_object, cite_id } = await books.details('worker', id)
  expect([namesIn(data_object), cite_id]).toEqual([['ZL-1 复工'], String(order)])

  await books.as('manager', 'shiftDelForm', { id: order })
  expect(namesIn((await books.details('worker', id)).data_object)).toEqual([])
  // Somebody had chosen it before.
  const late = await books.saveFields('worker', linking('验收单', ...links), { form_id: 28 })
  // The order now lies in the recycle bin while the sheet is still there, so one of the two links
  // counts as gone. The save itself succeeds.
  expect(late).toMatchObject({ code: 1, msg: '保存成功，1条关联记录已不可用' })
})

test('a corrected record refers no more to what was deleted for good since', async () => {
  const [order, sheet] = [await books.add('worker', '指令单', {}), await books.add('worker', '联系单', {})]
  const links = [
    { id: order, title: '指令单', name: '' },
    { id: sheet, title: '联系单', name: '' },
  ]
  const cite_id = `${order},${sheet}`
  const { data } = await books.saveFields('worker', linking('验收单', ...links), { form_id: 28, cite_id })
  expect(await books.as('manager', 'delForm', { id: order })).toMatchObject({ code: 1 })
  const { data_object } = await books.details('worker', data.id)
  // The fields go back as details gave them. A hidden link is kept only while its record has a
  // name or a row, so the erased order doesn't return.
  await books.saveFields('worker', data_object, { id: data.id, cite_id: String(sheet) })
  expect((await books.details('worker', data.id)).cite_id).toBe(String(sheet))
})

test('a record refers to a few hundred of its own company, and to no others', async () => {
  const own = await books.add('worker', '指令单', {})
  const { id: super_admin_id, token } = await books.register('13900000098', '外人')
  const { data } = await books.call('createCompany', { name: '外企' }, token)
  const department = { project_name: '外部', project_department_name: '外部工程' }
  const project = await books.call('createProject', { ...data, super_admin_id, ...department }, token)
  const there = { company_id: data.company_id, project_id: project.data.project_id }
  const foreign = await books.call('saveForm', { ...there, form_id: 26, data_object: '[]' }, token)

  // One id of the own company, one of a foreign company and one that belongs to no record: the
  // first alone stays.
  const id = await books.add('worker', '联系单', {}, { cite_id: `${own},${foreign.data.id},999999` })
  expect((await books.details('worker', id)).cite_id).toBe(String(own))
  // The ids 1 to 400 exceed the limit of 300. They are counted before any is looked up, so it
  // doesn't matter which of them exist.
  const all = Array.from({ length: 400 }, (_, number) => number + 1).join()
  expect(await books.saveFields('worker', [], { form_id: 27, cite_id: all })).toMatchObject({ code: 0 })
  const entry = await books.add('boss', '收支明细', {})
  const single = { form_data_id: entry, field: 'cite_id', value: all }
  // Writing the single column cite_id through setRecord meets the limit too, not just a whole
  // save.
  expect(await books.as('boss', 'setRecord', single)).toMatchObject({ code: 0 })
})

test('what a form offers comes from its template, also for fields that are new to a record', async () => {
  const source = { type: '动态下拉框', title: '所属分类', showwhere: '收支类型|收入' }
  const data_object = JSON.stringify([
    { ...source, option: [{ label: 'api/form/is_del?id=5' }] },
    { ...source, title: '别的', option: [{ label: 'api/form/is_del?id=5' }] },
  ])
  const { data } = await books.as('boss', 'saveForm', { form_id: templateOf('收支明细').id, data_object })
  const { data_object: fields } = await books.details('boss', data.id)
  // Options sent along with the fields, here a request path as label, don't come back from the
  // record.
  expect(JSON.stringify(fields)).not.toContain('is_del')
  // Two fields were sent, yet details also holds fields that were not among them.
  expect(fields.map(({ title }) => title)).toEqual(expect.arrayContaining(['收款金额', '备注', '附件']))
})

test('what the recycle bin keeps cannot be deleted for good beside it', async () => {
  // Written straight into the table for every member entry with project_id 0, and not undone
  // afterwards.
  books.db.run(`update application_members set auth = '0,1,4' where project_id = 0`)
  const supplier = await books.add('boss', '供应商库', { 供应商名称: '甲' }, { project_id: 0 })
  expect(await books.as('worker', 'delForm', { id: supplier })).toMatchObject({ code: 1 })
  // The same call on the same record is now refused, because the first one had merely moved it to
  // the recycle bin. That the restore below succeeds confirms it.
  expect(await books.as('worker', 'delForm', { id: supplier })).toMatchObject({
    msg: '只有管理员可以彻底删除',
  })
  expect(await books.as('boss', 'save_del', { id: supplier })).toMatchObject({ code: 1 })
})

test('a paused application is closed on all sides', async () => {
  await books.add('worker', '联系单', {})
  const seen = async () => (await books.list('boss', '联系单', { project_id: 0 })).total
  // Without a count above 0 first, the 0 expected later would prove nothing.
  expect(await seen()).toBeGreaterThan(0)
  const menu_id = 35
  expect(await books.as('boss', 'setApplicationStatus', { menu_id, status: 2 })).toMatchObject({ code: 1 })
  // Asking with project_id 0 lists across the project departments, and a paused application gives
  // an empty list there instead of a refusal.
  expect(await seen()).toBe(0)
  await books.as('boss', 'setApplicationStatus', { menu_id, status: 1 })
})
