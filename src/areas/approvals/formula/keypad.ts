import type { Id } from '@/service/reply'

/** The keypad, four keys a row: the name of each, which its picture has too, and what it enters or does. */
export const keys = [
  ['shanchu', '删除'],
  ['ac', '清空'],
  ['per', '%'],
  ['jia', '+'],
  ['1', '1'],
  ['2', '2'],
  ['3', '3'],
  ['jian', '-'],
  ['4', '4'],
  ['5', '5'],
  ['6', '6'],
  ['cheng', '*'],
  ['7', '7'],
  ['8', '8'],
  ['9', '9'],
  ['chu', '/'],
  ['0', '0'],
  ['dian', '.'],
  ['zuo', '('],
  ['you', ')'],
] as const

export type Key = (typeof keys)[number][0]

const entered = new Map<Key, string>(keys)
const isOperator = (token: string) => ['+', '-', '*', '/'].includes(token)

/** The formula after a key. */
export function press(key: Key, tokens: string[]): string[] {
  const last = tokens.at(-1)
  const before = tokens.slice(0, -1)
  const text = entered.get(key)!
  if (key === 'ac') return []
  if (key === 'shanchu') return Number(last) > 1 ? [...before, last!.slice(0, -1)].filter(Boolean) : before
  if (isOperator(text)) return last === undefined ? [] : [...(isOperator(last) ? before : tokens), text]
  // The figures of a number run together; so does what follows them.
  return Number(last) > 0 ? [...before, last + text] : [...tokens, text]
}

/** The formula with the value of a control; undefined where a sign has to come first. */
export function refer(tokens: string[], ext_id: Id): string[] | undefined {
  const last = tokens.at(-1)
  return last === undefined || isOperator(last) || last === '(' ? [...tokens, `id_${ext_id}`] : undefined
}
