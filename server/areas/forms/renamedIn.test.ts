/*
 * Checks that renaming a record carries over to a record that names it: the search finds that one
 * by the new name and no longer by the old. Each case adds the named record, saves one that names
 * it, then renames the first.
 */
import { afterAll, expect, test } from 'vitest'
import { startTestRecords } from '../../testing/testRecords'
import { templateOf, type FormName } from './templates'

const books = await startTestRecords()
afterAll(() => books.close())

// The last entry gives the columns that hold the named record's id; suppliers need none, being
// cited in the field itself.
test.each<[FormName, string, FormName, string, (id: number) => object]>([
  ['供应合同', '合同名称', '收支明细', '合同名称', (ext4) => ({ ext4 })],
  ['发票夹', '发票夹名称', '收发票', '发票夹', (ext1) => ({ ext1 })],
  ['供应商库', '供应商名称', '物料单价', '供应商', () => ({})],
  ['劳务特征库', '劳务名称', '劳务单价', '劳务特征', (distinct_val) => ({ distinct_val })],
])('what names a record of %s is found under its new name', async (title, own, naming, field, columns) => {
  const id = await books.add('boss', title, { [own]: '旧名' })
  const fields = books.filled(naming, { 收支类型: '支出', 收款对象: '合同支付', [field]: '旧名' })
  // As the picker of suppliers leaves it.
  if (title === '供应商库') fields.find((one) => one.title === field)!.cite_id = String(id)
  const form_id = templateOf(naming).id
  const saved = await books.saveFields('boss', fields, { form_id, ...columns(id) })
  expect(saved).toMatchObject({ code: 1 })
  const { updatetime } = await books.details('boss', saved.data.id)

  await books.saveFields('boss', books.filled(title, { [own]: '新名' }), { id })
  const found = async (keyword: string) => (await books.list('boss', naming, { keyword })).data
  // The same `updatetime` as before shows that the renaming didn't count as a change.
  expect([await found('旧名'), await found('新名')]).toMatchObject([[], [{ id: saved.data.id, updatetime }]])
})
