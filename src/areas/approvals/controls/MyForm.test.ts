// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, reactive } from 'vue'
import type { ApprovalControl, ControlType } from '@/service/types/approvalControl'
import { confirmed } from '@/components/dialogs/confirmed'
import MyForm from './MyForm.vue'

/**
 * The name joins type and number, so titles and button labels below read like "detail1".
 */
const control = (
  type: ControlType,
  ext_id: number,
  settings: Partial<ApprovalControl['content'][number]> = {},
): ApprovalControl => ({
  type,
  ext_id,
  name: `${type}${ext_id}`,
  content: [{ hint: '', is_required: 0, is_print: 0, ...settings }],
})

/** What is asked is answered with yes. */
vi.mock('@/components/dialogs/confirmed', () => ({ confirmed: vi.fn(() => Promise.resolve(true)) }))

// Only person 1 is within reach, which the last test relies on.
vi.mock('../scopeMembers', () => ({
  scopeMembers: () => Promise.resolve([{ id: 1, name: '陈工' }]),
}))

/**
 * The form reports a value and its host stores it; without this write nothing that was computed or
 * filtered would show up in the controls.
 */
const change = vi.fn((changed: ApprovalControl, value?: ApprovalControl['value']) => {
  changed.value = value
})

/** A host that puts what is chosen into its controls. */
function fill(list: ApprovalControl[]) {
  // Has to be reactive, since tests change these objects directly and expect the form to follow.
  const controls = reactive(list)
  const draw = (info: ApprovalControl) => h(MyForm, { info, label_arr: controls, onChange: change })
  createApp(() => controls.map(draw)).mount('main')
  return controls
}

/**
 * Finds a button by its `aria-label` or else its trimmed text, and throws when there is none.
 */
const press = async (name: string) => {
  const buttons = [...document.querySelectorAll('button')]
  buttons.find((button) => (button.getAttribute('aria-label') ?? button.textContent.trim()) === name)!.click()
  await nextTick()
}
const titles = () => [...document.querySelectorAll('h3')].map((title) => title.textContent)

// Gives each test a new `main` to mount into and a count of changes that starts at zero.
beforeEach(() => {
  document.body.innerHTML = '<main></main>'
  change.mockClear()
})

test('formulas follow the form, also from the rows of a detail', async () => {
  // The formula sits in a row of the detail, but its operands are controls outside it.
  const childs = [control('formula', 1, { formula: 'id_1,/,id_2' })]
  const controls = fill([control('number', 1), control('money', 2), control('detail', 3, { childs })])
  const result = () => controls[2]!.content[0]!.childs![0]!.value
  const shown = () => document.querySelector<HTMLInputElement>('.detail input')!.value
  expect(result()).toBe('')
  // The stored quotient stays unrounded, 0.3 / 0.1 being 2.9999999999999996, while the field shows
  // 3. Division by zero stores NaN and shows a message; an empty operand leaves the result empty.
  for (const [one, other, quotient, text] of [
    ['12', '3', 4, '4'],
    ['0.3', '0.1', 0.3 / 0.1, '3'],
    ['0', '0', NaN, '除数不能为0'],
    ['1', '', '', ''],
  ] as const) {
    controls[0]!.value = one
    controls[1]!.value = other
    await nextTick()
    expect(result()).toBe(quotient)
    expect(shown()).toBe(text)
  }
  // One change for the empty result at the start and one for each of the four pairs, as both
  // operands are set before the tick.
  expect(change).toHaveBeenCalledTimes(5)
})

test('rows of a detail come and go, and one can be had after the last', async () => {
  const childs = [{ ...control('text', 1), value: '水泥' }]
  const [detail] = fill([control('detail', 1, { childs })])
  const values = () => detail!.content.map((row) => row.childs!.map(({ value }) => value))
  expect(titles()).toEqual(['detail1'])
  await press('添加明细')
  // Titles are numbered only once there are two rows; the delete button of a single row keeps its
  // number.
  expect(titles()).toEqual(['detail11', 'detail12'])
  expect(values()).toEqual([['水泥'], ['']])
  await press('删除detail11')
  expect(values()).toEqual([['']])
  await press('删除detail11')
  expect(values()).toEqual([])
  // `beforeEach` clears only `change`, so this count also takes in confirmations asked for by
  // earlier tests.
  expect(confirmed, 'asked for the filled row alone').toHaveBeenCalledTimes(1)
  // The new row is empty although the detail began with 水泥 and has no row left to copy.
  await press('添加明细')
  expect(values()).toEqual([['']])
})

test('who has left since an earlier application is chosen no more', async () => {
  const [people] = fill([{ ...control('member', 1), value: [2, 1] }])
  // The members arrive asynchronously, so person 2 is dropped only after a while.
  await vi.waitFor(() => expect(people!.value).toEqual([1]))
})
