/*
 * Checks how stored records turn into what a picker page hands back. The helper packs titles and
 * values into the JSON text that the converters read, and each test compares the parts of the
 * result that depend on the fields or state columns.
 */
import { expect, test } from 'vitest'
import { toContract, toLabourFeature, toMaterial, toSupplier } from './pickedRows'

/**
 * `columns` is spread last, so a test can replace even `data_object`, as the contract test does to
 * give a field its `cite_id`.
 */
const record = (fields: Record<string, unknown>, columns = {}) => ({
  id: 7,
  form_id: 6,
  check_status: 0,
  check_status2: 0,
  check_status3: 0,
  data_object: JSON.stringify(Object.entries(fields).map(([title, value]) => ({ title, value }))),
  ...columns,
})

// A missing model and size still keep their place between two blanks, hence '水泥  袋'. A record
// without a kind counts as 2, while an unlisted kind such as 二手 gives undefined.
test.each([
  [{ 物料名称: '钢筋', 型号: 'HRB400', 计量单位: '吨' }, '钢筋 HRB400 吨', '钢筋 HRB400 【 吨】', 2],
  [
    { 物料名称: '钢筋', 型号: 'HRB400', 规格: 'Φ25', 计量单位: '吨' },
    '钢筋 HRB400 Φ25 吨',
    '钢筋 HRB400 【 吨】',
    2,
  ],
  [{ 物料名称: '钢板', 规格: '10mm', 计量单位: '张' }, '钢板 10mm 张', '钢板  【 张】', 2],
  [{ 材料名称: '水泥', 计量单位: '袋' }, '水泥  袋', '水泥  【 袋】', 2],
  [{ 材料标准: '非标/定制品', 材料名称: '钢梁' }, '钢梁  ', '钢梁  【 】', 1],
  [{ 材料标准: '二手', 材料名称: '钢梁' }, '钢梁  ', '钢梁  【 】', undefined],
])('the material %j', (fields, name, fullName, type) => {
  expect(toMaterial(record(fields))).toMatchObject({ name, fullName, type, id: 7, form_id: 6 })
})

test('a supplier shows how many contacts it has', () => {
  const contacts = [{}, {}, {}]
  expect(
    toSupplier(record({ 供应商名称: '恒丰建材', 联系人: contacts }, { check_status2: 4 })),
  ).toMatchObject({
    name: '恒丰建材',
    name1: '恒丰建材 (3) ',
    type: 4,
  })
})

test('a labour feature shows its description where it has one', () => {
  expect(toLabourFeature(record({ 劳务名称: '砌筑', 特征描述: '' })).name1).toBe('砌筑')
  expect(toLabourFeature(record({ 劳务名称: '砌筑', 特征描述: '200 厚' })).name1).toBe('砌筑 | 200 厚')
})

test('a contract names its supplier', () => {
  const fields = [{ title: '供应商', value: '恒丰建材', cite_id: '12' }]
  const contract = record({}, { check_status3: 2, data_object: JSON.stringify(fields) })
  // The stored state 2 comes out as 3, since `type` counts from 1.
  expect(toContract(contract)).toMatchObject({ type: 3, supplierName: '恒丰建材', supplierId: '12' })
})
