/*
 * Copies a photo to a canvas and lays a title band with a box of wrapped lines over it. The lines
 * are wrapped first, because their number sets the height, and that sets the top from which all
 * else is placed.
 */
import type { WaterMarkOptions } from '@/app/files/waterMark'

const INK = '#1b1f26'
const FONT = '"PingFang SC", "Noto Sans CJK SC", sans-serif'

/** Draws a photo with its watermark in the lower left corner. */
export function drawWaterMark(
  canvas: HTMLCanvasElement,
  photo: HTMLCanvasElement,
  texts: string[],
  { markTitle, titleColor, titleBackgroundColor, contentBackgroundColor, alpha }: WaterMarkOptions,
  logo?: CanvasImageSource,
) {
  canvas.width = photo.width
  canvas.height = photo.height
  const pen = canvas.getContext('2d')!
  pen.drawImage(photo, 0, 0)

  // Measures are hundredths of the shorter side: on 1000 by 2000 a unit is 10, so the mark is 620
  // wide with rows of 52.
  const unit = Math.min(canvas.width, canvas.height) / 100
  const [margin, padding, row, width] = [3 * unit, 2 * unit, 5.2 * unit, 62 * unit]
  const lines = texts.flatMap((text) => wrap(pen, text, width - 2 * padding, 3.2 * unit))
  const titleHeight = 8 * unit
  const height = titleHeight + (lines.length ? lines.length * row + padding : 0)
  const top = canvas.height - margin - height

  // The alpha is joined on as text, so both together must form one valid colour; a canvas ignores
  // any other and keeps the previous fill.
  pen.fillStyle = titleBackgroundColor + alpha
  pen.fillRect(margin, top, width, titleHeight)
  pen.fillStyle = contentBackgroundColor + alpha
  pen.fillRect(margin, top + titleHeight, width, height - titleHeight)

  const logoSize = logo ? 5 * unit : 0
  if (logo) pen.drawImage(logo, margin + padding, top + (titleHeight - logoSize) / 2, logoSize, logoSize)
  pen.textBaseline = 'middle'
  pen.fillStyle = titleColor
  pen.font = `600 ${4 * unit}px ${FONT}`
  const titleLeft = margin + padding + (logo ? logoSize + padding : 0)
  pen.fillText(markTitle, titleLeft, top + titleHeight / 2, margin + width - padding - titleLeft)
  pen.fillStyle = INK
  pen.font = `${3.2 * unit}px ${FONT}`
  lines.forEach((line, index) => {
    pen.fillText(line, margin + padding, top + titleHeight + padding / 2 + (index + 0.5) * row)
  })
}

function wrap(pen: CanvasRenderingContext2D, text: string, width: number, size: number): string[] {
  // Must equal the font in which the lines are drawn, or they outgrow the box.
  pen.font = `${size}px ${FONT}`
  const lines = ['']
  for (const sign of text) {
    if (pen.measureText(lines.at(-1)! + sign).width > width) lines.push('')
    lines[lines.length - 1] += sign
  }
  return lines
}
