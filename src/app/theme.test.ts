/*
 * Checks in theme.css itself that text colours stand out enough on the grounds they are paired
 * with, and that readable darkens a colour no further than needed. Both tests measure with
 * contrast, which compares the brightness of two hex colours; 4.5 is the least that passes.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { readable } from './format/readable'

const theme = readFileSync(new URL('./theme.css', import.meta.url), 'utf8')
/**
 * Finds the first declaration only, and only a hex value: one given through var() isn't matched.
 */
const colourOf = (name: string) => new RegExp(`--${name}: (#\\w+);`).exec(theme)?.[1] ?? ''

function brightness(colour: string) {
  // #666 becomes #666666; six digits don't match and stay as they are.
  const full = colour.replace(/^#(.)(.)(.)$/, '#$1$1$2$2$3$3')
  const [red, green, blue] = [1, 3, 5].map((at) => {
    const part = parseInt(full.slice(at, at + 2), 16) / 255
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  }) as [number, number, number]
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

function contrast(one: string, other: string) {
  const [dark, light] = [brightness(one), brightness(other)].sort((a, b) => a - b) as [number, number]
  // The same colour twice gives 1, black and white give 21, whichever comes first.
  return (light + 0.05) / (dark + 0.05)
}

test.each([
  ['text', ['card', 'page-ground', 'field', 'accent-soft', 'waiting-soft']],
  ['text-second', ['card', 'page-ground', 'field', 'accent-soft', 'accent-chosen', 'waiting-soft']],
  ['text-quiet', ['card', 'page-ground', 'field']],
  ['text-hint', ['card', 'page-ground', 'field']],
  ['accent', ['card', 'page-ground', 'field', 'accent-soft', 'accent-chosen']],
  ['danger', ['card', 'page-ground', 'field']],
  ['done', ['card', 'page-ground']],
  ['waiting', ['card', 'page-ground', 'waiting-soft']],
])('%s can be read in the sun', (text, grounds) => {
  for (const ground of grounds) {
    expect(contrast(colourOf(text), colourOf(ground)), `on ${ground}`).toBeGreaterThanOrEqual(4.5)
  }
})

test("a page's own colour is darkened only as far as it must", () => {
  for (const colour of ['#25c63f', '#FF9C00', 'red', '#666', '#27B1CD', '#00c567']) {
    const dark = readable(colour)
    expect(contrast(dark, '#f8f8f8'), colour).toBeGreaterThanOrEqual(4.5)
    // #666 already reaches about 5.4 on this ground, so the narrow limit can't hold for it.
    expect(contrast(dark, '#f8f8f8'), colour).toBeLessThan(colour === '#666' ? 6 : 4.7)
  }
  expect(['#155ddd', 'var(--danger)', ''].map(readable)).toEqual(['#155ddd', 'var(--danger)', ''])
})
