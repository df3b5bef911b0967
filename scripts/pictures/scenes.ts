/*
 * Composes the larger pictures as SVG strings once, when the module loads. The two empty states
 * and the computer share the wrapper scene, while the loading mark and the download ground write
 * their own root for another view or inherited strokes. Parts are painted in the order of the
 * string, so whatever stands in front has to come later. Where the app's tile appears, it is a
 * whole SVG nested in another that gives it place and size: on the computer, x 62 and width 36 put
 * its middle at 80, that of the scene.
 */
import { colour, tile } from './drawing.ts'
import { iconShape } from './iconShape.ts'

/**
 * With no fill on the root, a path that names only a stroke stays a bare line; areas have to name
 * their own fill. A narrower view crops the margins without moving any coordinates.
 */
const scene = (content: string, view = '0 0 160 160') =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${view}" fill="none">${content}</svg>`

/**
 * The ground spans x 14 to 146 and reaches down to y 139. The view of emptyList, "13 34 134 106",
 * ends at 147 and 140, so anything drawn further out would be cut off there.
 */
const site =
  '<ellipse cx="80" cy="132" rx="66" ry="7" fill="#eef2f8"/>' +
  '<path fill="#e6ecf5" d="M24 76a3 3 0 0 1 3-3h27v59H24zM106 56a3 3 0 0 1 3-3h24a3 3 0 0 1 3 3v76h-30z"/>' +
  '<path stroke="#f6f8fc" stroke-width="4" stroke-linecap="round" d="M32 85h8M32 97h8M32 109h8M120 67h8M120 79h8M120 91h8M120 103h8"/>'

/**
 * The shaded parts swap the text "#fff" in this string for a grey. Written in another way, white
 * would no longer be found, and they would stay white without an error.
 */
const outline = 'fill="#fff" stroke="#bccadd" stroke-width="3.5" stroke-linejoin="round"'

/** Nothing to show: an empty sheet before a quiet site. */
export const emptyList = scene(
  `${site}<path ${outline} d="M50 42a5 5 0 0 1 5-5h34l21 21v69a5 5 0 0 1-5 5H55a5 5 0 0 1-5-5z"/>` +
    `<path ${outline.replace('#fff', '#eef2f8')} d="M89 37v16a5 5 0 0 0 5 5h16z"/>` +
    '<path stroke="#d5dfec" stroke-width="4.5" stroke-linecap="round" d="M63 76h34M63 91h34M63 106h18"/>',
  '13 34 134 106',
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

/** The ground of the page that offers the app to somebody new: the app on a phone, before a site. */
export const download =
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 390 844" fill="none" preserveAspectRatio="xMidYMid slice">' +
  `<path fill="${colour.softAccent}" d="M0 0h390v844H0z"/>` +
  '<path fill="#cfdff8" d="M0 470h70V330h90v140h70V280h100v190h60v374H0z"/>' +
  `<path fill="${colour.accent}" d="M0 640q195-70 390 0v204H0z"/>` +
  `<rect x="95" y="130" width="200" height="400" rx="28" fill="#fff" stroke="${colour.text}" stroke-width="6"/>` +
  `<svg x="155" y="175" width="80" height="80" viewBox="0 0 48 48">${tile(iconShape('building-one'), colour.light, colour.accent)}</svg>` +
  [0, 1, 2, 3]
    .map(
      (row) =>
        `<rect x="115" y="${285 + row * 54}" width="160" height="42" rx="10" fill="#f4f5f8"/>` +
        `<circle cx="138" cy="${306 + row * 54}" r="9" fill="${colour.accent}"/>` +
        `<path stroke="#b9c6d8" stroke-width="6" stroke-linecap="round" d="M160 ${306 + row * 54}h90"/>`,
    )
    .join('') +
  '</svg>'
