/*
 * Makes many long records that refer to one thing, changes that thing and measures how long others
 * wait meanwhile. addMany saves one record through the service and copies it directly in the
 * database, which spares a hundred slow calls. The tests share one service, so the records of
 * earlier ones stay.
 */
import { afterAll, expect, test } from 'vitest'
import type { FormField } from '../src/service/types/formField'
import { templateOf, type FormName } from './areas/forms/templates'
import { LONGEST_WAIT, longestWait } from './testing/longestWait'
import { startTestRecords } from './testing/testRecords'

// A change can concern a hundred records, each as long as the limits allow. Others are served all the same.

const MANY = 100

const service = await startTestRecords()
afterAll(() => service.close())
const { db } = service

/**
 * The tables that hold a record, each with the column that has the record's id.
 */
const tables = { form_records: 'id', form_contents: 'record_id', form_cites: 'record_id' }

/** Saves a long record that has this field, too, and copies it. */
async function addMany(title: FormName, field: object, ext1: string | number = '') {
  // Four characters 45,000 times make a text of 180,000.
  const text = { type: '输入框', title: '说明', value: '甲乙丙丁'.repeat(45_000) }
  const fields = [field, ...service.filled(title, {}), text] as FormField[]
  const { data } = await service.saveFields('boss', fields, { form_id: templateOf(title).id })
  db.run('update form_records set ext1 = ? where id = ?', ext1, data.id)
  for (const [table, key] of Object.entries(tables)) {
    const columns = db.all<{ name: string }>('select name from pragma_table_info(?)', table)
    // Only the key changes in a copy, and in the same way in all three tables, so the parts of a
    // copy belong together: record 7 gives 7001 to 7100.
    const values = columns.map(({ name }) => (name === key ? `${key} * 1000 + number` : `"${name}"`))
    db.run(
      `with recursive copies (number) as (select 1 union all select number + 1 from copies where number < ${MANY})
       insert into ${table} select ${values.join()} from ${table}, copies where ${key} = ?`,
      data.id,
    )
  }
}

/**
 * The change must also succeed, so a quick refusal doesn't count as fast.
 */
async function expectSoon(change: () => Promise<{ code: number }>) {
  expect(await longestWait(async () => expect(await change()).toMatchObject({ code: 1 }))).toBeLessThan(
    LONGEST_WAIT,
  )
}

test('a record to which many refer is deleted', async () => {
  const id = await service.add('boss', '施工合同', { 合同名称: '总承包' })
  const list = [{ title: '施工合同', checked: [id], list: [{ id, name: '总承包', selected: 1 }] }]
  await addMany('联系单', { type: '添加数据源', title: '关联', value: String(id), list })
  // Read after the copies are made, just before it is sent along with the deletion.
  const { updatetime } = await service.details('boss', id)
  await expectSoon(() => service.as('boss', 'delForm', { id, updatetime }))
})

test('a group of many suppliers gets another name', async () => {
  const { id } = (await service.as('boss', 'creatSupplierGroup', { group_name: '钢材' })).data.info
  // The group's id goes into ext1 as well as into the field, and the copies take over both.
  await addMany('供应商库', { type: '组别', title: '分组', option: [{ id, value: '钢材' }] }, id)
  await expectSoon(() => service.as('boss', 'editSupplierGroup', { id, group_name: '建材', before: '钢材' }))
})

test('a category of many payments gets another name', async () => {
  const category = { type: 1, p_id: 0, id: '', title: '材料' }
  const { id } = (await service.as('boss', 'income_expenses_type_save', category)).data
  const arr = [{ id, title: '材料' }]
  await addMany('收支明细', { type: '动态下拉框', title: '类别', value: String(id), arr }, id)
  const renamed = { ...category, id, title: '物资', before: '材料' }
  await expectSoon(() => service.as('boss', 'income_expenses_type_save', renamed))
})
