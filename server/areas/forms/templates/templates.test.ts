/*
 * Checks the record form templates against the titles that they are set up with. The templates are
 * handed the server's titles by setTemplates, and the tests then read them one by one through
 * templateOf or as the whole list, so that call has to come before the tests run.
 */
import { expect, test } from 'vitest'
import * as titles from '../../../../src/areas/titles'
import { titleRules } from '../../../../src/areas/forms/titleRules'
import * as forms from '../../titles'
import { setTemplates, templateOf, templates } from '.'

setTemplates(forms)

test.each([
  ['施工方案', '日期', '1733820887716'],
  ['工期签证', '主题', '1710815859517'],
  ['工期签证', '开始日期', '1710815931978'],
  ['工期签证', '结束日期', '1710815942939'],
  ['工期签证', '批复天数', '1710815951363'],
  ['工期签证', '备注', '1710815989553'],
  ['工期签证', '附件', '1710815999370'],
  ['签证单', '编号', '1710832338759'],
  ['签证单', '主题', '1710832528191'],
  ['签证单', '描述', '1710832851688'],
  ['签证单', '关联表单', '1710832863441'],
  ['物料库', '物料名称', '1710417711626'],
  ['物料库', '型号', '1710417729756'],
  ['物料单价', '选择物料', '1710751567351'],
  ['供应合同', '标签', '1710834091029'],
])('pages find the field of %s for %s by its id', (title, field, id) => {
  // A missing field gives undefined here, which equals no field name, so its row fails.
  expect(templateOf(title)?.object.find((one) => one.id === id)?.title).toBe(field)
})

test('every title is listed under its own name', () => {
  const names = Object.entries({ ...titles }).map(([name, { title }]) => [name, title])
  expect(names.filter(([name, title]) => name !== title)).toEqual([])
})

test('no two templates, and no two fields of one, share an id', () => {
  // A Set drops duplicates: the ids 7, 7 and 9 leave a size of 2 against a length of 3.
  const unique = (ids: unknown[]) => new Set(ids).size === ids.length
  expect(unique(templates.map(({ id }) => id))).toBe(true)
  expect(templates.filter(({ object }) => !unique(object.map(({ id }) => id)))).toEqual([])
  expect(templateOf('物料单价').id).toBe(7)
})

// Only one direction is checked: a title may have links without a field of this type.
test('forms offer links where there is something to link to', () => {
  const linking = templates.filter(({ object }) => object.some(({ type }) => type === '添加数据源'))
  expect(linking.filter(({ title }) => !titleRules(title).links).map(({ title }) => title)).toEqual([])
})
