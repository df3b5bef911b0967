/*
 * Lets two saves start from the same state and expects the later one to be refused, whether that
 * state is named by an updatetime or by the value shown before. The tests share one service,
 * started once, so what they store stays there for those that follow.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords, valueIn } from '../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/**
 * The name is that of whoever saved last, here the manager. Matching is partial, so the answer may
 * carry more than these two fields.
 */
const refusal = { code: 0, msg: '周志强已修改过此内容，请核对最新内容后再操作' }

test('of two who edit one record, the later is told instead of undoing what the other has written', async () => {
  const id = await books.add('worker', '联系单', { 编号: 'LX-1', 主题: '管线' })
  const { updatetime } = await books.details('worker', id)
  const save = (who: 'worker' | 'manager', 主题: string, params: Record<string, number>) =>
    books.saveFields(who, books.filled('联系单', { 编号: 'LX-1', 主题 }), { id, ...params })

  expect(await save('manager', '管线改道', { updatetime })).toMatchObject({ code: 1 })
  // Still sends the updatetime read before the manager's save, which no longer equals the stored
  // one. Reading the record again below yields the one that lets the same text through.
  expect(await save('worker', '管线加固', { updatetime })).toMatchObject(refusal)
  const present = await books.details('worker', id)
  expect(valueIn(present.data_object, '主题')).toBe('管线改道')
  expect(await save('worker', '管线加固', { updatetime: present.updatetime })).toMatchObject({ code: 1 })
})

test('so it is with a ledger and its usage records', async () => {
  const head = { title: '木工', relate_man: '赵大勇' }
  const type = { type_name: '木工', work_day: 300, work_add: 50, status: 1 }
  const saveLedger = (who: 'worker' | 'manager', params: object) =>
    books.as(who, 'editEmploymentLedger', { ...head, ...params })
  // Without an id this creates the ledger; the later saves pass its id to edit it.
  const { id } = (await saveLedger('worker', { work_type: JSON.stringify([type]) })).data
  const ledger = (await books.as('worker', 'getEmploymentLedgerDetails', { id })).data
  expect(await saveLedger('manager', { id, updatetime: ledger.updatetime })).toMatchObject({ code: 1 })
  expect(await saveLedger('worker', { id, updatetime: ledger.updatetime })).toMatchObject(refusal)

  const saveUse = (who: 'worker' | 'manager', params: object) =>
    books.as(who, 'editEmploymentLedgerRecord', {
      use_work_id: id,
      use_time: '2026-05-01',
      use_log: JSON.stringify([{ work_type_id: ledger.type_list[0]!.id, work_day_num: 1 }]),
      ...params,
    })
  const use = (await saveUse('worker', {})).data.id
  // A usage record has an updatetime of its own, so it is read here instead of reusing the
  // ledger's.
  const { updatetime } = (await books.as('worker', 'getEmploymentLedgerRecord', { use_time_id: use })).data
  expect(await saveUse('manager', { id: use, updatetime })).toMatchObject({ code: 1 })
  expect(await saveUse('worker', { id: use, updatetime })).toMatchObject(refusal)
})

test('a field of a project department is changed only by who has seen what it says', async () => {
  const change = (value: string, before: string) =>
    books.as('manager', 'changeProjectInfo', { name: 'project_name', value, before })
  const { project_name } = (await books.as('manager', 'getProjectDetail')).data
  expect(await change('滨江二期', project_name)).toMatchObject({ code: 1 })
  // The stored value is now 滨江二期, which is neither the old name sent as before nor the new 滨江三期,
  // so the change is refused, even though the same user made the first one.
  expect(await change('滨江三期', project_name)).toMatchObject({
    code: 0,
    msg: '周志强已将此信息改为“滨江二期”，请确认后再修改',
  })
  expect(await change('滨江三期', '滨江二期')).toMatchObject({ code: 1 })
})
