/*
 * Pins down what `formulaResult` makes of a formula whose parts are separated by commas, with the
 * values of the controls put in for their ids. The first table tells three outcomes apart: a
 * number, an empty text, and the last result handed in. The second gives it very long or deeply
 * nested formulas.
 */
import { expect, test } from 'vitest'
import type { ApprovalControl } from './types/approvalControl'
import { formulaResult } from './approvalFormula'

/**
 * Ids count from 1, so `id_1` is the first value, and `id_9` beside a single value names a control
 * that doesn't exist.
 */
const controls = (...values: string[]) =>
  values.map((value, position) => ({ type: 'number', ext_id: position + 1, value }) as ApprovalControl)

/**
 * No calculation gives this text, so it shows that the last result was handed back.
 */
const LAST = 'the last result'

// A % between two operands is a remainder, as in 7 % -3 = 1; after a number it means hundredths:
// 100 * 20 * 0.03 + 500 = 560.
test.each<[formula: string | undefined, values: string[], result: unknown]>([
  ['id_1,+,id_2', ['12', '30'], 42],
  ['id_1,+,id_2', ['12', ''], ''],
  ['id_1,+,id_9', ['3'], ''],
  ['id_1,,+', ['3'], ''],
  [undefined, [], undefined],
  ['id_1,×,2', ['3'], 6],
  ['id_1,÷,id_2', ['12', '3'], 4],
  ['id_1,-,id_2', ['3', '-5'], 8],
  ['id_1,%,id_2', ['-7', '3'], -1],
  ['id_1,+,id_2,*,2', ['1', '3'], 7],
  ['(,id_1,-,id_2,),/,2', ['1', '3'], -1],
  ['id_1,-,id_2,-,1', ['9', '3'], 5],
  ['0,.,5,*,-,(,2,)', [], -1],
  ['id_1,+,0.2', ['0.1'], 0.1 + 0.2],
  ['id_1,/,id_2', ['1', '0'], Infinity],
  ['id_1,/,id_2', ['0', '0'], NaN],
  ['id_1,+', ['3'], LAST],
  ['(,id_1', ['3'], LAST],
  ['12),3', [], LAST],
  ['id_1,*,id_2,*,3%,+,500', ['100', '20'], 560],
  ['id_1,*,10%', ['50'], 5],
  ['id_1,*,0,.,5%', ['1000'], 5],
  ['id_1,+,3%,*,id_2', ['-100', '200'], -94],
  ['id_1,/,4%', ['8'], 200],
  ['id_1,*,(,1,+,25%,)', ['200'], 250],
  ['id_1,*,(,7%,+,3%,)', ['1000'], 100],
  ['id_1,*,id_2,%', ['200', '3'], 6],
  ['id_1,*,id_2,%', ['200', '-3'], -6],
  ['id_1,%,id_2', ['7', '-3'], 1],
  ['id_1,%,.,5', ['7.2'], 7.2 % 0.5],
  ['7%,(,id_1,+,1,)', ['3'], 3],
  ['id_1,-,3%', ['10000'], LAST],
  ['id_1,-,3%,+,500', ['10000'], LAST],
  ['2,*,(,id_1,-,3%,)', ['1'], LAST],
  ['(,id_1,+,id_2,),+,3%', ['100', '200'], LAST],
  ['(,id_1,+,id_2,),%,+,5', ['1', '2'], LAST],
  ['.', [], LAST],
  ['id_1,+,1', ['alert(1)'], LAST],
  ['id_1,+,1', ['1'.repeat(31)], ''],
])('%s with %j gives %s', (formula, values, result) => {
  // `toBe` compares with `Object.is`: NaN equals itself, and 0.1 + 0.2 has to match without
  // rounding.
  expect(formulaResult(formula, controls(...values), LAST)).toBe(result)
})

// The first has 24,001 characters and gives an empty text; the others, with 18,001 and 15,007,
// leave brackets open and give the last result.
test.each([
  ['too long', '1,+,'.repeat(6000) + '1', ''],
  ['nested too deeply', '(,'.repeat(9000) + '1', LAST],
  ['full of percentages', '(,1,+,' + '1%,+,'.repeat(3000) + '1', LAST],
])('a formula that is %s takes no time', (_, formula, result) => {
  expect(formulaResult(formula, [], LAST)).toBe(result)
})
