// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { bytesToSize, formatSize } from '@/app/format/fileSize'
import { levelOf } from '@/service/driveRights'
import { peopleIn } from './candidates'
import { DELETE_FOLDER } from './deleteFolder'
import { levelName, membersSent } from './memberLevels'

// Sizes come in KB. The unit is settled before rounding, so 1023.999 stays in KB and reads 1024;
// 0.0001 is about 0.1 byte, which the list rounds to 0 B and the card keeps.
test.each([
  [0, '0 B', '0KB'],
  [0.5, '512 B', '512.00B'],
  [1, '1 KB', '1.00KB'],
  [1536, '1.5 MB', '1.50MB'],
  [1023.999, '1024 KB', '1024.00KB'],
  [0.0001, '0 B', '0.10B'],
  [NaN, '0 B', '0KB'],
])('%d KB as the drive lists it, and on cards', (size, listed, onCard) => {
  expect([bytesToSize(size), formatSize(size)]).toEqual([listed, onCard])
})

test('a right that nobody knows is the least, and people travel with theirs in one order', () => {
  // The unknown ? ends at level 3, the same as download_dish_id, so the last name comes twice.
  const names = ['super_admin', 'admin_dish_id', 'edit_dish_id', 'download_dish_id', '?'].map((right) =>
    levelName(levelOf(right)),
  )
  expect(names).toEqual(['超级管理员', '管理员', '可编辑', '仅下载', '仅下载'])
  const members = [
    { user_id: 7, level: 3 as const },
    { user_id: 8, level: 1 as const },
  ]
  expect(membersSent(members)).toEqual({ user_ids: '7,8', types: 'download_dish_id,admin_dish_id' })
})

test('somebody in two departments is offered once, where he comes first', () => {
  const person = (id: number) => ({ id, label: `${id}` })
  // The leaves read 11, 12, 12, 13, 14, and the second 12 is dropped; 1, 2 and 3 have children and
  // so count as departments.
  const tree = [
    { ...person(1), children: [person(11), { ...person(2), children: [person(12)] }] },
    { ...person(3), children: [person(12), person(13)] },
    person(14),
  ]
  expect(peopleIn(tree).map(({ id }) => id)).toEqual([11, 12, 13, 14])
})

test('rows go from copies of the groups', () => {
  const groups = [
    {
      childs: [
        { id: 1, name: 'a' },
        { id: 2, name: 'b' },
      ],
    },
  ]
  expect(DELETE_FOLDER(groups, ['a'])).toEqual([{ childs: [{ id: 2, name: 'b' }] }])
  // The caller's array still has both rows, as filtering built a new one.
  expect(groups[0]!.childs).toHaveLength(2)
})
