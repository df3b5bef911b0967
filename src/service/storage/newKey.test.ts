/*
 * Checks which characters of a file name newKey keeps, replaces or cuts off.
 */
import { expect, test } from 'vitest'
import { newKey } from './newKey'

// The last name needs two UTF-16 units per sign, which shows that the limit counts code points.
test.each([
  ['清单.XLSX', '清单.xlsx'],
  ['滨江-二期（终稿）V1.2.pdf', '滨江-二期（终稿）V1.2.pdf'],
  ['【终稿】《合同》“甲、乙”，附：图.docx', '【终稿】《合同》“甲、乙”，附：图.docx'],
  ['a&b#c%20d,e?f g.jpg', 'a_b_c_20d_e_f_g.jpg'],
  ['../..\\x.png', '__.._x.png'],
  ['.profile', 'file.profile'],
  ['', 'file'],
  [`${'𠮷'.repeat(100)}.dwg`, `${'𠮷'.repeat(60)}.dwg`],
])('%j is stored as %j', (name, stored) => {
  const key = newKey('网盘/12/', name)
  expect(key).toMatch(/^网盘\/12\/[0-9a-f]{32}\/[^/]+$/)
  expect(key.split('/').at(-1)).toBe(stored)
})
