/*
 * Checks how disposals and their corrections change 剩余数量, and which state follows from it.
 */
import { expect, test } from 'vitest'
import { restOf, stateFrom } from '@/service/leftoverState'
import { disposed } from './leftover'

const disposal = (num: string) => ({ num, date: '', userName: '', remark: '', unit: '' })

test('parts are taken off exactly, until nothing is left', () => {
  let row: Record<string, unknown> = { 剩余数量: '0.3' }
  expect(stateFrom([row])).toBe(0)
  row = disposed(row, disposal('0.1'))
  // Plain subtraction would give 0.19999999999999998 for 0.3 - 0.1 and fail here.
  expect([restOf(row), stateFrom([row])]).toEqual([0.2, 2])
  row = disposed(row, disposal('0.2'))
  expect([restOf(row), stateFrom([row]), stateFrom([row, { 剩余数量: '1' }])]).toEqual([0, 1, 2])
})

test('a corrected part gives back what it had taken', () => {
  const row = { 剩余数量: 5, list: [disposal('2'), disposal('3')] }
  // 5 were left, the old 3 come back and 1 is taken: 7.
  expect(disposed(row, disposal('1'), row.list[1])).toEqual({
    剩余数量: 7,
    list: [disposal('2'), disposal('1')],
  })
  // The row passed in must stay as it was.
  expect(row.剩余数量).toBe(5)
})

test('a record without items has nothing left', () => expect(stateFrom([])).toBe(1))
