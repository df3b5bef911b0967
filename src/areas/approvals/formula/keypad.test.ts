/*
 * Checks how key presses build a formula as a list of tokens, and where a control's value may be
 * added to it.
 */
import { expect, test } from 'vitest'
import { press, refer, type Key } from './keypad'

test.each<[keys: string, formula: string[]]>([
  ['1 2 jia 1', ['12', '+', '1']],
  ['1 jia cheng', ['1', '*']],
  ['jia', []],
  ['1 2 dian 5', ['12.5']],
  ['1 2 you 3', ['12)', '3']],
  ['0 dian 5', ['0', '.', '5']],
  ['zuo 5 per', ['(', '5%']],
  ['1 2 shanchu', ['1']],
  ['5 shanchu', []],
  ['1 2 dian 5 shanchu', ['12.']],
  ['1 dian shanchu', []],
  ['1 2 you shanchu', []],
  ['7 chu 2 ac', []],
  ['shanchu', []],
])('the keys %s', (keys, formula) => {
  // Starts from an empty formula and feeds each result into the next press: "1 2 jia 1" passes
  // through ['1'], ['12'] and ['12', '+'].
  const pressed = keys.split(' ') as Key[]
  expect(pressed.reduce<string[]>((tokens, key) => press(key, tokens), [])).toEqual(formula)
})

test.each([
  [[], ['id_3']],
  [
    ['(', '('],
    ['(', '(', 'id_3'],
  ],
  [
    ['id_1', '*'],
    ['id_1', '*', 'id_3'],
  ],
  [['12'], undefined],
  [['id_1'], undefined],
])('a control after %j', (tokens, formula) => {
  // A control fits only at the start, after an operator or after an opening bracket.
  expect(refer(tokens, 3)).toEqual(formula)
})
