import { Resvg } from '@resvg/resvg-js'

/** A picture without letters, as a file. The fonts of the system, which it doesn't need, would take 30 MB for good. */
export const pngOf = (svg: string): Buffer =>
  new Resvg(svg, { font: { loadSystemFonts: false } }).render().asPng()
