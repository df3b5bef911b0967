import { decodeQR } from 'qr/decode.js'

const LARGEST_SIDE = 1280
const canvas = document.createElement('canvas')
const context = canvas.getContext('2d', { willReadFrequently: true })!

/** The text of the QR code on a picture, if there is one. */
export function readCode(picture: CanvasImageSource, width: number, height: number): string | undefined {
  const scale = Math.min(1, LARGEST_SIDE / Math.max(width, height))
  canvas.width = width * scale
  canvas.height = height * scale
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  try {
    return decodeQR(context.getImageData(0, 0, canvas.width, canvas.height))
  } catch {
    return undefined
  }
}
