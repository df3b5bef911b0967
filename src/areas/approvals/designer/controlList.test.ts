import { expect, test } from 'vitest'
import type { ApprovalControl } from '@/service/types/approvalControl'
import { controlKinds } from './controlKinds'
import { addControl, controlAt, listAt, removeControl } from './controlList'

const kind = (type: string) => controlKinds.find((entry) => entry.type === type)!
const listOf = (...types: string[]) => {
  const list: ApprovalControl[] = []
  for (const type of types) addControl(list, kind(type))
  return list
}
const numbersOf = (list: ApprovalControl[]) => list.map(({ ext_id }) => ext_id)

test('a new control has the next number of its list', () => {
  const list = listOf('text', 'number', 'detail')
  expect(list[1]).toEqual({
    name: '数字',
    type: 'number',
    ext_id: 2,
    content: [{ hint: '请输入', is_required: 0, is_print: 0 }],
  })
  removeControl(list, list[0]!)
  addControl(list, kind('date'))
  expect(numbersOf(list)).toEqual([2, 3, 4])
  removeControl(list, list[2]!)
  addControl(list, kind('phone'))
  expect(numbersOf(list)).toEqual([2, 3, 4])
})

test('the controls of a detail count by themselves', () => {
  const list = listOf('text', 'detail')
  for (const type of ['money', 'formula']) addControl(listAt(list, 2)!, kind(type))
  expect(numbersOf(listAt(list, '2')!)).toEqual([1, 2])
  expect(controlAt(list, { ext_id: 2 })?.type).toBe('detail')
  expect(controlAt(list, { ext_id: '2', detail: '2' })?.type).toBe('formula')
  expect(controlAt(list, { ext_id: 1, detail: 9 })).toBeUndefined()
})
