/*
 * Sets out, case by case, what comes of a record or list that two have changed at once: `base` is
 * what both began with, `own` and `theirs` are what each made of it. The first table compares the
 * merged results, where changes to different fields both stay and the own wins where both changed
 * the same one. The second leaves the result aside and collects what the callback in the fourth
 * place is told, which is what others had written and the own replaces.
 */
import { expect, test } from 'vitest'
import { merged } from './merged'

/**
 * Alike but for their ids, `a` and `b` can be told apart by nothing else; `c` serves as the entry
 * that somebody adds.
 */
const [a, b, c] = [
  { id: 1, num: 1, unit: '吨' },
  { id: 2, num: 1, unit: '吨' },
  { id: 3, num: 5, unit: '吨' },
]

// Each row holds a title, then base, own, theirs and the result. In the case of the links, base
// has 1, own adds 2 and theirs puts 3 in place of 1: the removal and both additions hold, which
// gives "3,2". Taking an entry out gives way only to a change of that entry by the other. An entry
// without an id is matched by its content, and one too different to match is kept beside the other
// instead of being mixed with it.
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
  [
    'an entry that one takes out stays when the other has changed it',
    [a, b],
    [b, c],
    [{ ...a, num: 7 }, b],
    [{ ...a, num: 7 }, b, c],
  ],
  ['an entry that either has taken out goes', [a, b, c], [a, b], [b, c], [b]],
  ['the order that one has given a list', [a, b], [b, a], [a, { ...b, num: 2 }, c], [{ ...b, num: 2 }, c, a]],
  [
    'entries without ids, by what they have in common',
    [
      { name: '甲', phone: '1' },
      { name: '乙', phone: '2' },
    ],
    [
      { name: '甲', phone: '3' },
      { name: '乙', phone: '2' },
      { name: '丙', phone: '' },
    ],
    [
      { name: '丁', phone: '4' },
      { name: '甲', phone: '1' },
      { name: '乙', phone: '5' },
    ],
    [
      { name: '丁', phone: '4' },
      { name: '甲', phone: '3' },
      { name: '乙', phone: '5' },
      { name: '丙', phone: '' },
    ],
  ],
  [
    'links, with the text that names them',
    { cite_id: '1', value: '1', list: [{ title: '联系单', checked: [1] }] },
    { cite_id: '1,2', value: '1,2', list: [{ title: '联系单', checked: [1, 2] }] },
    { cite_id: '3', value: '3', list: [{ title: '联系单', checked: [3] }] },
    { cite_id: '3,2', value: '3,2', list: [{ title: '联系单', checked: [3, 2] }] },
  ],
  ['what both have added to a list', [a], [a, b], [a, c], [a, c, b]],
  [
    'controls, which are numbered',
    [{ ext_id: 1, name: '金额' }],
    [{ ext_id: 1, name: '总额' }],
    [{ ext_id: 1, name: '金额' }, { ext_id: 2 }],
    [{ ext_id: 1, name: '总额' }, { ext_id: 2 }],
  ],
  [
    'what both have written into a row that was blank',
    [{ name: '', phone: '' }],
    [{ name: '乙', phone: '' }],
    [{ name: '甲', phone: '1' }],
    [
      { name: '甲', phone: '1' },
      { name: '乙', phone: '' },
    ],
  ],
  [
    'what took the place of an entry that others have changed',
    [
      { name: '老吴', phone: '' },
      { name: '模板', unit: '吨', num: '5', price: '' },
    ],
    [
      { name: '小李', phone: '' },
      { name: '砂子', unit: '吨', num: '9', price: '' },
    ],
    [
      { name: '老吴', phone: '139' },
      { name: '模板', unit: '吨', num: '5', price: '1200' },
    ],
    [
      { name: '老吴', phone: '139' },
      { name: '模板', unit: '吨', num: '5', price: '1200' },
      { name: '小李', phone: '' },
      { name: '砂子', unit: '吨', num: '9', price: '' },
    ],
  ],
  [
    'an entry of which one has changed most, and one that was renamed',
    [
      { name: '木模板', num: '25', unit: '张', note: '' },
      { tag: '甲', files: ['a.png'] },
    ],
    [
      { name: '木模板', num: '30', unit: '块', note: '' },
      { tag: '乙', files: ['a.png'] },
    ],
    [
      { name: '木模板', num: '25', unit: '张', note: '旧' },
      { tag: '甲', files: ['a.png', 'b.png'] },
    ],
    [
      { name: '木模板', num: '30', unit: '块', note: '旧' },
      { tag: '乙', files: ['a.png', 'b.png'] },
    ],
  ],
  [
    'one of equal entries each',
    [a, a, a],
    [a, { ...a, num: 2 }, a],
    [a, a, { ...a, num: 3 }],
    [a, { ...a, num: 2 }, { ...a, num: 3 }],
  ],
  ['a list of texts', ['甲'], ['甲', '乙'], ['甲', '丙'], ['甲', '丙', '乙']],
])('%s', (_, base, own, theirs, result) => {
  // Compares by content, so it doesn't matter whether the result shares entries with what went in.
  expect(merged(base, own, theirs)).toEqual(result)
})

/**
 * A choice keeps its id as text in `value` and its title in `arr`, so a changed choice differs in
 * both places.
 */
const account = (value: number, title: string) => ({
  type: '动态下拉框',
  value: String(value),
  arr: [{ id: value, title }],
})

// The last entry of each row is what must be told. Of the first record only "31" is, since both
// changed `sum`, whereas `note` and `unit` were changed by one side each. A choice is told as its
// title and not as "3", and a group by its name without its id. Links 2 and 3 were both added to
// 1, so none is lost and nothing is told.
test.each([
  [
    'a text',
    { sum: '30', note: '', unit: '吨' },
    { sum: '300', note: '急', unit: '吨' },
    { sum: '31', note: '', unit: '袋' },
    ['31'],
  ],
  ['a choice, by its title', account(1, '工行'), account(2, '建行'), account(3, '备用金'), ['备用金']],
  [
    'no ids',
    { group_id: 1, group: '甲' },
    { group_id: 2, group: '乙' },
    { group_id: 3, group: '丙' },
    ['丙'],
  ],
  [
    'no links, which all stay',
    { cite_id: '1', value: '1', list: [{ checked: [1] }] },
    { cite_id: '1,2', value: '1,2', list: [{ checked: [1, 2] }] },
    { cite_id: '1,3', value: '1,3', list: [{ checked: [1, 3] }] },
    [],
  ],
])('says what of others the own replaces: %s', (_, base, own, theirs, told) => {
  // Collects the values in the order of the calls, so a value told twice or one too many fails the
  // test as well.
  const replaced: unknown[] = []
  merged(base, own, theirs, (value) => replaced.push(value))
  expect(replaced).toEqual(told)
})
