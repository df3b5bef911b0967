/*
 * Fixes the text that itemText builds: m leaves the first name, 吨 stays in the third, no rows give
 * '-'.
 */
import { expect, test } from 'vitest'
import { itemText } from './itemText'

test('each material is named with its quantity and one unit', () => {
  const rows = [
    { '名称/规格': 'PE 管 DN110 m', 领用数量: 6, form_unit: 'm' },
    { '名称/规格': '模板', 领用数量: '10', form_unit: '张' },
    { '名称/规格': '钢丝绳5吨', 领用数量: 2, form_unit: '吨' },
  ]
  expect(itemText(rows, '领用数量')).toBe('1、PE 管 DN110 6m;2、模板10张;3、钢丝绳5吨2吨;')
  expect(itemText([], '领用数量')).toBe('-')
})
