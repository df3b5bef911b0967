/*
 * Checks the difference between billed and drawn quantities, its percentage and its colour, for
 * records with a bill group and for older ones without it.
 */
import { expect, test } from 'vitest'
import { readFields } from '@/areas/forms/readFields'
import type { FormField } from '@/service/types/formField'
import { comparisonIn } from './comparison'

const text = (title: string, value: string) => ({ id: title, type: '输入框', title, value }) as FormField
const compared = (billed: string, drawn: string) => {
  const arr = [text('清单数量', billed), text('图纸数量', drawn)]
  const { deviation, ratio, color } = comparisonIn(
    readFields([{ id: '', type: '分组', title: '合同清单', value: '', arr }]),
  )
  return [deviation, ratio, color === 'var(--danger)']
}

// A missing bill counts as 0, hence -10.0 and -100.0%. For 10.3 against 10.1 the ratio is 0.2 /
// 10.1, rounded to 2.0%. Drawings of 0 still give a deviation, but no ratio, as that would divide
// by zero.
test.each([
  ['10', '10', '0.0', '0.0%', false],
  ['8', '10', '-2.0', '-20.0%', true],
  ['', '10', '-10.0', '-100.0%', true],
  ['10.3', '10.1', '0.2', '2.0%', false],
  ['10', '', '', '', false],
  ['10', '0', '10.0', '', false],
])('%s in the bill against %s in the drawings', (billed, drawn, ...expected) =>
  expect(compared(billed, drawn)).toEqual(expected),
)

// With no bill quantity either, the deviation is 0 - 5.
test('older records keep the drawings beside the bill', () => {
  const field = readFields([text('图纸数量', '5'), text('控制单价', '12')])
  expect(comparisonIn(field)).toMatchObject({ drawn: '5', controlPrice: '12', deviation: '-5.0' })
})
