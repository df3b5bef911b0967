/** The names of colours that pages use. */
const names: Record<string, string> = { red: '#ff0000' }

/** White on it, or it on the page's ground, is then 4.5 to 1. */
const LIGHTEST = 0.165

const toLight = (part: number) => (part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4)
const toPart = (light: number) => (light <= 0.0031308 ? light * 12.92 : 1.055 * light ** (1 / 2.4) - 0.055)

/**
 * The colour, as dark as it has to be to be read in the sun: as text, or as the ground of white text. The theme's own
 * colours pass unchanged.
 */
export function readable(colour = ''): string {
  const short = names[colour] ?? colour
  const full = short.replace(/^#(.)(.)(.)$/, '#$1$1$2$2$3$3')
  if (!/^#[\da-f]{6}$/i.test(full)) return colour
  const lights = [1, 3, 5].map((at) => toLight(parseInt(full.slice(at, at + 2), 16) / 255))
  const [red = 0, green = 0, blue = 0] = lights
  const brightness = 0.2126 * red + 0.7152 * green + 0.0722 * blue
  if (brightness <= LIGHTEST) return colour
  const parts = lights.map((light) => Math.floor(toPart((light * LIGHTEST) / brightness) * 255))
  return `#${parts.map((part) => part.toString(16).padStart(2, '0')).join('')}`
}
