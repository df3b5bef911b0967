import type { icons } from '@iconify-json/icon-park'
import { createRequire } from 'node:module'

const set = createRequire(import.meta.url)('@iconify-json/icon-park/icons.json') as typeof icons

/**
 * An icon of the set as SVG content, 48 units wide, in one colour: lines in the colour of the text, and areas
 * in the same colour as faint as the `fill-opacity` around them says.
 */
export function iconShape(name: string): string {
  const body = set.icons[name]?.body
  if (!body) throw new Error(`The icon set has no icon "${name}"`)
  if (!body.includes('fill=')) return `<g fill="currentColor" fill-opacity="1">${body}</g>`
  return body
    .replace(/ clip-rule="evenodd"/g, '')
    .replace(/\d+\.\d+/g, (number) => String(Math.round(Number(number) * 10) / 10))
    .replace(/stroke="#(000|fff)"/g, 'stroke="currentColor"')
    .replace(/fill="#(2F88FF|43CCF8)"/g, 'fill="currentColor"')
    .replace(/fill="#(000|fff)"/g, 'fill="currentColor" fill-opacity="1"')
}
