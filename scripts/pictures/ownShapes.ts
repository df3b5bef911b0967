import { iconShape } from './iconShape.ts'

const line = 'stroke="currentColor" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"'

/** A file of a kind that the icon set doesn't know: its sheet with another mark. */
export const page = (mark: string) =>
  `<path fill="currentColor" ${line} d="M8 6C8 4.9 8.9 4 10 4H30L40 14V42C40 43.1 39.1 44 38 44H10C8.9 44 8 43.1 8 42V6Z"/>` +
  `<path ${line} d="${mark}"/>`

/** The figure of a key of the icon set, without the key's frame. */
export const figure = (word: string) =>
  `<g transform="translate(-19.2 -19.2) scale(1.8)" fill-opacity="0">${iconShape(`${word}-key`)
    .replace(/<rect width="36"[^>]*>/, '')
    .replace('stroke-width="4"', 'stroke-width="2.2"')}</g>`

/** Lines alone, such as the signs of the keypad. */
export const sign = (path: string) => `<path ${line} d="${path}"/>`
