import { expect, test } from 'vitest'
import { merged } from './merged'

const [a, b, c] = [
  { id: 1, num: 1, unit: '吨' },
  { id: 2, num: 1, unit: '吨' },
  { id: 3, num: 5, unit: '吨' },
]

test.each([
  [
    'what only others have changed',
    { name: '甲', note: '' },
    { name: '甲', note: '我' },
    { name: '乙', note: '' },
    { name: '乙', note: '我' },
  ],
  ['what both have changed is the own', { name: '甲' }, { name: '丙' }, { name: '乙' }, { name: '丙' }],
  [
    'a field that others have filled',
    { file: undefined },
    { file: undefined, name: '我' },
    { file: 'a.png' },
    { file: 'a.png', name: '我' },
  ],
  [
    'entries of the same list',
    [a, b],
    [{ ...a, num: 2 }, b],
    [{ ...a, unit: '袋' }, c && { ...b, num: 9 }],
    [
      { id: 1, num: 2, unit: '袋' },
      { ...b, num: 9 },
    ],
  ],
  ['a list that has other entries now', [a, b], [b, c], [{ ...a, num: 7 }, b], [b, c]],
  ['what both have added to a list', [a], [a, b], [a, c], [a, c, b]],
  [
    'controls, which are numbered',
    [{ ext_id: 1, name: '金额' }],
    [{ ext_id: 1, name: '总额' }],
    [{ ext_id: 1, name: '金额' }, { ext_id: 2 }],
    [{ ext_id: 1, name: '总额' }, { ext_id: 2 }],
  ],
  ['a list whose entries have no ids', ['甲'], ['甲', '乙'], ['甲', '丙'], ['甲', '乙']],
])('%s', (_, base, own, theirs, result) => {
  expect(merged(base, own, theirs)).toEqual(result)
})
