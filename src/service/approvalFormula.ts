import { sameId } from './reply'
import type { ApprovalControl } from './types/approvalControl'
import { calculate } from './arithmetic'

/** Whether nothing has been filled in; 0 is something. */
const isEmpty = (value: unknown) =>
  value === undefined || value === null || value === '' || (Array.isArray(value) && !value.length)

/**
 * A formula is a list of tokens: numbers, signs, and "id_" with the `ext_id` of a control of the form. It is stored as
 * text, joined by commas.
 */
export const readFormula = (text = '') => (text ? text.split(',') : [])

/** The control that a token names; an empty text for a token of another kind. */
export const namedBy = (token: string) => (token.includes('id_') ? token.split('_')[1]! : '')

export const isReference = (token: string) => Boolean(namedBy(token))

export function controlOf(token: string, controls: ApprovalControl[]) {
  const id = namedBy(token)
  return controls.find(({ ext_id }) => sameId(ext_id, id))
}

/** What people count with. Beyond it, a formula has no result: it could take long, and nothing may be cut off. */
const LONGEST_VALUE = 30
const LONGEST_TEXT = 10_000

/**
 * "3%" is 0.03, unless a number or a bracket follows: then it's the remainder. It has to be a factor, or to stand in a
 * bracket of nothing but 1 and percentages, as in "(1+9%+3%)". Of what it is a part in "x-3%", nobody can tell: that
 * becomes a text without a result. An "x" is the value of a control.
 */
const withoutPercentages = (text: string) =>
  text
    .replace(/(^|\(|\(1[+-])[\d.x]+%([+-][\d.x]+%)*(?=\)|$)/g, (rates) => rates.replaceAll('%', '/100'))
    .replace(
      /([*/]?)([\d.x]+|\))(%(?![\d.x(]))?(?=([*/]?))/g,
      (all, before: string, number: string, percent: string | undefined, after: string) => {
        if (!percent) return all
        return before || after ? `${before}(${number}/100)` : `${all}%`
      },
    )

/**
 * What a formula gives with the values of a form: no value without a formula, an empty text while a value is missing. One
 * that can't be read keeps its last result.
 */
export function formulaResult<Last>(text: string | undefined, controls: ApprovalControl[], last: Last) {
  const tokens = readFormula(text?.replaceAll('×', '*').replaceAll('÷', '/'))
  if (!tokens.length) return undefined
  const values = tokens.map((token) => (isReference(token) ? controlOf(token, controls)?.value : token))
  if (values.some((value) => isEmpty(value) || String(value).length > LONGEST_VALUE)) return ''
  if (values.join('').length > LONGEST_TEXT) return ''
  const sum = withoutPercentages(tokens.map((token) => (isReference(token) ? 'x' : token)).join(''))
  const filledIn = values.filter((_, place) => isReference(tokens[place]!)).values()
  return calculate(sum.replace(/x/g, () => String(filledIn.next().value))) ?? last
}
