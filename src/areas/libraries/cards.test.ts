/*
 * Feeds stored form fields through `readFields` into the `card` of a record book and checks what a
 * list would show. Title, supplier line, tags and amount are joined into one string, so a single
 * expected text covers them together. The record argument is an empty object, so these cases
 * depend on the fields alone.
 */
import { expect, test } from 'vitest'
import type { FormField } from '@/service/types/formField'
import type { FormRecord } from '@/service/types/formRecord'
import { readFields } from '../forms/readFields'
import type { RecordBook } from '../records/recordBook'
import { book as labour } from './titles/labour'
import { book as labourPrices } from './titles/labour_price'
import { book as materialPrices } from './titles/material_price'

/**
 * Tax and freight sit one level down, in the `arr` of the group 附加信息, which `toPrice` opens with a
 * second reader.
 */
const extras = (...values: [string, string][]) =>
  ({ title: '附加信息', type: '分组', arr: values.map(([title, value]) => ({ title, value })) }) as object

test.each<[string, RecordBook, object[], string]>([
  [
    'a price with tax and freight',
    materialPrices,
    [
      { title: '选择物料', value: '螺纹钢', form_unit: '吨' },
      { title: '供应商', value: '宏盛' },
      { title: '单价', value: '3860', option: [{ label: '元/吨' }] },
      extras(['是否含税', '含税'], ['税率', '13'], ['是否含运费', '不含运费']),
    ],
    '螺纹钢 |【吨】; 宏盛 / --; 含税13% 不含运; ￥3,860.00元/吨',
  ],
  [
    'a price that says little',
    materialPrices,
    [{ title: '选择材料', value: '木方' }],
    '木方 |【单位】; 不含税',
  ],
  [
    'work without a price',
    labourPrices,
    [
      { id: '1710322471900', value: '木工' },
      { id: '1710322512487', value: '面议' },
      { id: '1741923493897', value: '㎡' },
    ],
    '木工; ￥0.00元/㎡',
  ],
  ['work without a description and unit', labour, [{ title: '劳务名称', value: '木工' }], '木工 | 【】'],
])('the card of %s', (_, book, fields, text) => {
  const {
    title,
    text: supplier,
    tags,
    amount,
  } = book.card(readFields(fields as FormField[]), {} as FormRecord)
  // Empty parts drop out before the join: 木方 has no supplier or price, so its title is followed
  // directly by 不含税.
  expect([title, supplier, tags?.join(' '), amount?.text].filter(Boolean).join('; ')).toBe(text)
})
