// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { createApp } from 'vue'
import type { ApprovalControl, ControlType } from '@/service/types/approvalControl'
import FilledControl from './FilledControl.vue'

/**
 * The ids are numbers here, while a case below also asks with '1' and with 9, which nobody has:
 * the one is found, the other left out. Names come in the order of this list, not of the choice.
 */
const names = {
  member: [
    { id: 1, name: '许敏' },
    { id: 2, name: '孙丽' },
  ],
  section: [{ id: 1, name: '工程部' }],
}

const control = (type: ControlType, value: unknown, more?: Partial<ApprovalControl>) =>
  ({ name: '项', type, value, ext_id: 1, content: [], ...more }) as ApprovalControl

/**
 * Gives the text of the mounted component with each run of white space made one space, so that the
 * layout of its template doesn't matter.
 */
function textOf(filled: ApprovalControl) {
  const place = document.createElement('div')
  createApp(FilledControl, { control: filled, names }).mount(place)
  return place.textContent?.replace(/\s+/g, ' ').trim()
}

/**
 * Two ordinary rows and one with `type` 1, which has no controls and is expected to be headed 汇总
 * instead of a number.
 */
const rows = [
  { childs: [control('money', '5')] },
  { childs: [control('member', [2])] },
  { type: 1, childs: [] },
]

test.each<[what: string, filled: ApprovalControl, text: string]>([
  ['money with its words', control('money', '12', { the_money: '壹拾贰元整' }), '项: 12元壹拾贰元整'],
  ['a computed value', control('formula', 600), '项: 600元'],
  ['several choices', control('select', ['公章', '法人章']), '项: 公章,法人章'],
  ['people by their names', control('member', [2, '1', 9]), '项: 许敏,孙丽'],
  ['departments by theirs', control('section', [1]), '项: 工程部'],
  ['nobody', control('member', ''), '项:'],
  [
    'a file with its size',
    control('attachment', [{ name: 'a.pdf', image: '/a.pdf', size: 2048 }]),
    '项: a.pdf2.00 KB',
  ],
  [
    'the rows of a detail',
    control('detail', undefined, { content: rows as never }),
    '项1项: 5元项2项: 孙丽项汇总',
  ],
])('shows %s', (_, filled, text) => {
  expect(textOf(filled)).toBe(text)
})
