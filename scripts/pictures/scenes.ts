import { colour, tile } from './drawing.ts'
import { iconShape } from './iconShape.ts'

const scene = (content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 160" fill="none">${content}</svg>`

const site =
  '<ellipse cx="80" cy="132" rx="66" ry="7" fill="#eef2f8"/>' +
  '<path fill="#e6ecf5" d="M24 76a3 3 0 0 1 3-3h27v59H24zM106 56a3 3 0 0 1 3-3h24a3 3 0 0 1 3 3v76h-30z"/>' +
  '<path stroke="#f6f8fc" stroke-width="4" stroke-linecap="round" d="M32 85h8M32 97h8M32 109h8M120 67h8M120 79h8M120 91h8M120 103h8"/>'

const outline = 'fill="#fff" stroke="#bccadd" stroke-width="3.5" stroke-linejoin="round"'

/** Nothing to show: an empty sheet before a quiet site. */
export const emptyList = scene(
  `${site}<path ${outline} d="M50 42a5 5 0 0 1 5-5h34l21 21v69a5 5 0 0 1-5 5H55a5 5 0 0 1-5-5z"/>` +
    `<path ${outline.replace('#fff', '#eef2f8')} d="M89 37v16a5 5 0 0 0 5 5h16z"/>` +
    '<path stroke="#d5dfec" stroke-width="4.5" stroke-linecap="round" d="M63 76h34M63 91h34M63 106h18"/>',
)

/** Nothing in the drive: an open, empty folder before the same site. */
export const emptyFolder = scene(
  `${site}<path ${outline.replace('#fff', '#eef2f8')} d="M38 66a5 5 0 0 1 5-5h25l9 11h41a5 5 0 0 1 5 5v50H38z"/>` +
    `<path ${outline} d="M35.500 92a5 5 0 0 1 5-5.500h79a5 5 0 0 1 5 5.500l-3.500 35a5 5 0 0 1-5 5H44a5 5 0 0 1-5-5z"/>` +
    '<path stroke="#d5dfec" stroke-width="4.5" stroke-linecap="round" d="M70 110h20"/>',
)

/** The computer on which someone signs in. */
export const computer = scene(
  `<path fill="${colour.softAccent}" d="M18 38a8 8 0 0 1 8-8h108a8 8 0 0 1 8 8v60H18z"/>` +
    `<path stroke="${colour.accent}" stroke-width="4" stroke-linecap="round" stroke-linejoin="round" d="M18 38a8 8 0 0 1 8-8h108a8 8 0 0 1 8 8v70a8 8 0 0 1-8 8H26a8 8 0 0 1-8-8zM18 98h124M66 116v18M94 116v18M52 135h56"/>` +
    `<svg x="62" y="46" width="36" height="36" viewBox="0 0 48 48">${tile(iconShape('building-one'), colour.light, colour.accent)}</svg>`,
)

/** Turns while something loads. */
export const loading =
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" fill="none" stroke-width="4" stroke-linecap="round">' +
  '<circle cx="24" cy="24" r="16" stroke="#dfe6f0"/>' +
  `<path stroke="${colour.accent}" d="M24 8a16 16 0 0 1 16 16">` +
  '<animateTransform attributeName="transform" type="rotate" from="0 24 24" to="360 24 24" dur=".9s" repeatCount="indefinite"/>' +
  '</path></svg>'
