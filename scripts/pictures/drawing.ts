/** The colours of the pictures, by meaning. */
export const colour = {
  accent: '#155ddd',
  softAccent: '#e8f0fd',
  money: '#0a9d58',
  danger: '#e5383b',
  expense: '#da490a',
  time: '#f08a00',
  materials: '#0b8f9c',
  mark: '#d99a00',
  chat: '#07c160',
  text: '#1b1f26',
  second: '#5b6472',
  quiet: '#98a1ae',
  off: '#b3bac5',
  faint: '#8fa3bf',
  light: '#ffffff',
}

const tint = 0.14

function svg(content: string, ink: string, fill = tint) {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" fill="none" color="${ink}" fill-opacity="${fill}">${content}</svg>`
}

const scaled = (shape: string, scale: number) =>
  `<g transform="translate(${24 - 24 * scale} ${24 - 24 * scale}) scale(${scale})">${shape}</g>`

/** An icon in one colour with a light fill of the same colour. */
export const icon = (shape: string, ink: string) => svg(shape, ink)

/** An icon whose areas are filled: a mark that is set. */
export const filledIcon = (shape: string, ink: string) => svg(shape, ink, 1)

/** An icon on a rounded ground, for places that otherwise show a logo. */
export const tile = (shape: string, ink: string, ground: string, corner = 11) =>
  svg(
    `<rect width="48" height="48" rx="${corner}" fill="${ground}" fill-opacity="1"/>${scaled(shape, 0.58)}`,
    ink,
  )

/** An icon on a round ground, for places that otherwise show a face. */
export const disc = (shape: string, ink: string, ground: string) =>
  svg(`<circle cx="24" cy="24" r="24" fill="${ground}" fill-opacity="1"/>${scaled(shape, 0.58)}`, ink)
