/*
 * Follows extras from a blank list to stored JSON: taxFault judges what was entered, extrasToStore
 * turns figures into numbers, and extraText and readExtras work on the result.
 */
import { expect, test } from 'vitest'
import {
  addExtra,
  extrasToStore,
  extraText,
  purchaseExtras,
  quoteExtras,
  readExtras,
  removeExtra,
  taxFault,
  type Extra,
} from './extras'

const messages = { missing: '请输入税率', zero: '税率不能为0' }

/**
 * The values replace, in order, what addExtra has preset: true for the yes or no, 0 for the rate.
 * So withTax() is tax included at 0%.
 */
function withTax(...values: NonNullable<Extra['options']>[number]['value'][]) {
  const extras = purchaseExtras()
  const tax = extras.find(({ name }) => name === '含税')!
  addExtra(tax)
  values.forEach((value, place) => (tax.options![place]!.value = value))
  return extras
}

test.each([
  ['included without a rate', withTax(true, ''), '请输入税率', 0, '含税0%'],
  ['included at 0', withTax(), '税率不能为0', 0, '含税0%'],
  ['included', withTax(true, '13'), undefined, 13, '含税13%'],
  ['not included', withTax(false, ''), undefined, 0, '不含税'],
])('tax %s', (_, extras, fault, stored, text) => {
  // Judged before storing: extrasToStore makes a blank rate 0, which would then count as zero and
  // no longer as missing.
  expect(taxFault(extras, messages)).toBe(fault)
  const tax = extrasToStore(extras)[1]!
  expect(tax.options![1]!.value).toBe(stored)
  expect(extraText(tax)).toBe(text)
})

test('what is taken out leaves nothing behind, and all entries are stored', () => {
  for (const blank of [purchaseExtras, quoteExtras]) {
    const extras = blank()
    extras.forEach(addExtra)
    expect(extras.every(({ show }) => show)).toBe(true)
    extras.forEach(removeExtra)
    const values = extras.flatMap(({ options = [] }) => options.map(({ value }) => value))
    expect(new Set(values)).toEqual(new Set([null]))
    expect(readExtras(JSON.stringify(extrasToStore(extras)))).toHaveLength(blank().length)
  }
  // A blank list has no tax in use, so its null rate is no fault.
  expect(taxFault(purchaseExtras(), messages)).toBeUndefined()
  expect(readExtras('')).toBeUndefined()
})

test.each([
  ['附加费', 0, '-'],
  ['附加费', 80, '80元'],
  ['品牌', '', '-'],
  ['备注', '含装卸', '含装卸'],
  ['运费', false, '不含运费'],
])('%s %s reads %s', (name, value, text) => {
  expect(extraText({ name, label: name, show: true, options: [{ type: 'text', value }] })).toBe(text)
})
