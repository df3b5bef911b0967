/*
 * Checks how `contactsIn` merges the phone numbers that a contact may have in several places.
 */
import { expect, test } from 'vitest'
import type { FormField } from '@/service/types/formField'
import { readFields } from '../forms/readFields'
import { contactsIn } from './supplierContacts'

test('a contact has the numbers of older and newer records and the further ones', () => {
  const contacts = {
    title: '联系人',
    type: '分组',
    value: [
      { 联系人: '钱工', 手机号1: '1', 联系电话: '2', 手机号2: '3' },
      { 联系人: '', 联系电话: '' },
    ],
    arr: [{ title: '联系电话', type: '输入框', arr1: [[{ value: '4' }, { value: '' }]] }],
  } as unknown as FormField
  // Numbers keep the order 手机号1, 联系电话, 手机号2, then those in `arr1` at the same place; the nameless
  // second row becomes 联系人2.
  expect(contactsIn(readFields([contacts]))).toEqual([
    { name: '钱工', numbers: ['1', '2', '3', '4'] },
    { name: '联系人2', numbers: [] },
  ])
  expect(contactsIn(readFields([]))).toEqual([])
})
