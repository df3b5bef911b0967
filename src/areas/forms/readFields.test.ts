/*
 * Checks that a reader finds fields by title or id, whether it gets them as objects or as JSON
 * text.
 */
import { expect, test } from 'vitest'
import type { FormField } from '@/service/types/formField'
import { readFields } from './readFields'

const fields = [
  { id: '1710832338759', title: '编号', type: '输入框', value: 'QZ-1' },
  { id: '1', title: '日期', type: '日期', value: '' },
  { id: '2', title: '主题', type: '输入框', value: '旧' },
  { id: '3', title: '主题', type: '输入框', value: '新' },
  { id: '4', title: '附件', type: '分组', arr: [], value: [] },
] as FormField[]

// '--' appears only for a field that exists without text, which includes one holding a list; a
// missing field gives ''.
test.each([
  ['by its title', '编号', 'QZ-1'],
  ['by its fixed id', '1710832338759', 'QZ-1'],
  ['by either', ['单号', '1710832338759'], 'QZ-1'],
  ['the last of several', '主题', '新'],
  ['an empty one', '日期', '--'],
  ['a missing one', '经办人', ''],
  ['a part of a title', '主', ''],
  ['a list', '附件', '--'],
])('reads a field %s', (_, name, text) => {
  expect(readFields(fields)(name, '--')).toBe(text)
  expect(readFields(JSON.stringify(fields))(name, '--')).toBe(text)
})

test('bears a record whose fields are missing or broken', () => {
  // '' and '[{' fail to parse, the object and null parse to something other than a list, and
  // undefined takes the default.
  for (const broken of [undefined, '', '{"a":1}', 'null', '[{']) expect(readFields(broken)('编号')).toBe('')
})
