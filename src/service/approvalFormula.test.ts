import { expect, test } from 'vitest'
import type { ApprovalControl } from './types/approvalControl'
import { formulaResult } from './approvalFormula'

const controls = (...values: string[]) =>
  values.map((value, position) => ({ type: 'number', ext_id: position + 1, value }) as ApprovalControl)

const LAST = 'the last result'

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
  ['5%', [], LAST],
  ['.', [], LAST],
  ['id_1,+,1', ['alert(1)'], LAST],
  ['id_1,+,1', ['1'.repeat(31)], ''],
])('%s with %j gives %s', (formula, values, result) => {
  expect(formulaResult(formula, controls(...values), LAST)).toBe(result)
})

test.each([
  ['too long', '1,+,'.repeat(6000) + '1', ''],
  ['nested too deeply', '(,'.repeat(9000) + '1', LAST],
])('a formula that is %s takes no time', (_, formula, result) => {
  expect(formulaResult(formula, [], LAST)).toBe(result)
})
