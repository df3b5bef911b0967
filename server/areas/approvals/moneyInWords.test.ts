/*
 * Checks moneyInWords against whole sums, cents, runs of zeros, a negative sum, empty input and
 * text without a number.
 */
import { expect, it } from 'vitest'
import { moneyInWords } from './moneyInWords'

it.each([
  ['0', '零元整'],
  ['12', '壹拾贰元整'],
  ['1005.5', '壹仟零伍元伍角'],
  ['3000000.07', '叁佰万元零柒分'],
  ['100200300', '壹亿零贰拾万零叁佰元整'],
  ['100000001', '壹亿零壹元整'],
  ['0.30', '叁角'],
  ['0.05', '伍分'],
  ['-88', '负捌拾捌元整'],
  ['', ''],
  ['待定', ''],
])('reads %s', (sum, words) => {
  expect(moneyInWords(sum)).toBe(words)
})
