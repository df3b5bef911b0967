/*
 * Checks that a member picker keeps its choices while the shown rows change, and that a late
 * answer can't replace a newer one. One loader filters a fixed list of three; the other holds each
 * answer until the test releases it.
 */
import { expect, test } from 'vitest'
import type { MemberRow } from './memberRow'
import { useMemberPicker } from './useMemberPicker'

const members = ['王芳', '王强', '李娜'].map((name, index): MemberRow => ({
  id: index + 1,
  user_id: 101 + index,
  name,
}))
/**
 * A timer fires after the promise callbacks already queued, so the loaded rows are in place by
 * then.
 */
const settled = () => new Promise((done) => setTimeout(done))

test.each(['service', 'confirm', 'name'] as const)('ticks outlast a search by %s', async (searchBy) => {
  const picker = useMemberPicker({
    idKey: 'user_id',
    multiple: true,
    searchBy,
    load: async (keyword) => members.filter(({ name }) => name.includes(keyword)),
    firstTicks: () => ['101'],
    isLocked: ({ name }) => name === '王强',
  })
  await settled()
  picker.type('李')
  picker.search()
  await settled()
  picker.rows.value.forEach(picker.toggle)
  picker.type('王')
  picker.search()
  await settled()
  // Unticks 王芳, ticked as the text '101' though her id is the number 101; 王强 is locked and stays
  // out.
  picker.rows.value.forEach(picker.toggle)
  expect(picker.rows.value.map(picker.isChecked)).toEqual([false, false])
  picker.toggle(members[0]!)
  expect(picker.chosen.value.map(({ name }) => name)).toEqual(['李娜', '王芳'])
})

test('a single choice moves, and an answer to an older search is dropped', async () => {
  const answers: Record<string, () => void> = {}
  const picker = useMemberPicker({
    load: (keyword) =>
      new Promise<typeof members>(
        (resolve) => (answers[keyword] = () => resolve(members.slice(keyword.length))),
      ),
  })
  picker.type('王')
  answers['王']!()
  await settled()
  // The first request answers last, with three rows; the two for '王' must stay.
  answers['']!()
  await settled()
  expect(picker.rows.value).toHaveLength(2)
  members.forEach(picker.toggle)
  expect(picker.checked.value).toEqual([3])
})
