/*
 * Checks how controls are numbered, found, removed and merged, and that formulas, which name
 * controls by number, never end up naming a different one. The lists are built with addControl, so
 * the numbers under test come from nextNumber rather than being written by hand.
 */
import { expect, test } from 'vitest'
import type { ApprovalControl } from '@/service/types/approvalControl'
import { controlKinds } from './controlKinds'
import { addControl, brokenFormula, controlAt, listAt, removeControl } from './controlList'
import { mergedControls } from './mergedControls'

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
  // The highest number left is 3, so the date gets 4; the gap at 1 isn't filled.
  removeControl(list, list[0]!)
  addControl(list, kind('date'))
  expect(numbersOf(list)).toEqual([2, 3, 4])
  // This removes number 4, which no formula names. The highest is 3 again, so the phone gets 4 as
  // well.
  removeControl(list, list[2]!)
  addControl(list, kind('phone'))
  expect(numbersOf(list)).toEqual([2, 3, 4])
})

test('the controls of a detail count by themselves', () => {
  const list = listOf('text', 'detail')
  for (const type of ['money', 'formula']) addControl(listAt(list, 2)!, kind(type))
  // Asked for as text here and as a number above: ids of both forms have to match.
  expect(numbersOf(listAt(list, '2')!)).toEqual([1, 2])
  expect(controlAt(list, { ext_id: 2 })?.type).toBe('detail')
  expect(controlAt(list, { ext_id: '2', detail: '2' })?.type).toBe('formula')
  expect(controlAt(list, { ext_id: 1, detail: 9 })).toBeUndefined()
})

test('a formula never comes to name another control, and is found when its own was deleted', () => {
  const list = listOf('formula', 'money', 'number', 'detail')
  const formula = list[0]!
  Object.assign(formula.content[0]!, { formula: 'id_2,*,id_3', is_required: 1 })
  expect(brokenFormula(list)).toBeUndefined()
  // `slice` makes a list of its own, so that removing from `list` doesn't upset the loop.
  for (const control of list.slice(2)) removeControl(list, control)
  // Controls 1 and 2 are left, but the formula still names id_3. That number counts too, so the
  // new control gets 4 and isn't taken for the deleted one.
  addControl(list, kind('number'))
  expect(numbersOf(list)).toEqual([1, 2, 4])
  expect(brokenFormula(list)).toBe(formula)
  // The formula still names the missing control, but one that isn't required doesn't count as
  // broken.
  formula.content[0]!.is_required = 0
  expect(brokenFormula(list)).toBeUndefined()
})

test('a formula within a detail names a control of the form', () => {
  const list = listOf('detail')
  const rows = listAt(list, 1)!
  addControl(rows, kind('formula'), 1)
  Object.assign(rows[0]!.content[0]!, { formula: 'id_2', is_required: 1 })
  // Given the detail, nextNumber leaves formulas out of account: the text gets 2 although the
  // formula says id_2, which means a control of the form.
  addControl(rows, kind('text'), 1)
  // In the form itself id_2 counts, even from within a detail, so this text gets 3 and the formula
  // goes on naming nothing.
  addControl(list, kind('text'))
  expect([rows, list].map(numbersOf)).toEqual([
    [1, 2],
    [1, 3],
  ])
  expect(brokenFormula(list)).toBe(rows[0])
})

test('controls that two people add at once both stay, and formulas name their own', () => {
  const start = listOf('money', 'detail')
  // Deep copies, since both sides go on to change the nested lists of the detail.
  const [own, theirs] = [structuredClone(start), structuredClone(start)]
  for (const type of ['number', 'formula']) addControl(own, kind(type))
  own[3]!.content[0]!.formula = 'id_1,*,id_3'
  addControl(listAt(own, 2)!, kind('date'))
  addControl(theirs, kind('phone'))
  addControl(listAt(theirs, 2)!, kind('text'))

  // Both sides gave out number 3. The user's own number control moves to 5, one above the highest
  // of both lists (4), while his formula keeps 4, which is free in theirs.
  const both = mergedControls(start, own, theirs)
  expect(both.map(({ ext_id, type }) => `${ext_id} ${type}`)).toEqual([
    '1 money',
    '2 detail',
    '3 phone',
    '5 number',
    '4 formula',
  ])
  expect(both[4]!.content[0]!.formula).toBe('id_1,*,id_5')
  // Within the detail both sides gave out 1, so the user's date moves to 2.
  expect(listAt(both, 2)!.map(({ ext_id, type }) => `${ext_id} ${type}`)).toEqual(['1 text', '2 date'])
})

test('a control that others have removed comes back only if the user has changed it', () => {
  const start = listOf('text', 'formula')
  start[0]!.content[0]!.formula = ''
  const own = structuredClone(start)
  // The user's copy equals the start, so the removal stands and only the formula is left.
  expect(mergedControls(start, own, start.slice(1))).toEqual(start.slice(1))
})
