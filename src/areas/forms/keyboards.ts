import type { FieldOf } from '@/service/types/formField'

type Keyboard = 'text' | 'decimal' | 'numeric' | 'tel' | 'email' | 'url'

/** Templates name keyboards in the words of phones. */
const keyboards: Record<string, Keyboard> = { digit: 'decimal', number: 'numeric', idcard: 'text' }

export function keyboardOf({ type, title, inputWay }: FieldOf<'输入框' | '数字'>): Keyboard {
  if (inputWay) return keyboards[inputWay] ?? (inputWay as Keyboard)
  if (type === '数字') return 'decimal'
  return /电话|手机/.test(title) ? 'tel' : 'text'
}

/** Keeps out what isn't part of a number, as a pasted "1,200 元" brings it along. */
export const numberIn = (text: string) =>
  text
    .replace(/[^\d.-]/g, '')
    .replace(/(?!^)-/g, '')
    .replace(/^([^.]*\.)(.*)$/, (_, whole: string, rest: string) => whole + rest.replaceAll('.', ''))
