/*
 * Draws a series of pictures of a growing tower as SVG, turns them into PNG files in the object
 * storage and returns their addresses. Files that exist already are kept, so repeated runs are
 * cheap, but a change to the drawing shows only once the old files are gone.
 */
import { existsSync } from 'node:fs'
import { Readable } from 'node:stream'
import type { Service } from '../../core/family'
import { pngOf } from '../../sample/drawing'
import { BUCKET, ObjectFiles } from '../../storage/objectFiles'

const skies = [
  ['#8ec5f7', '#e6f2fb'],
  ['#f2b279', '#fbe6cf'],
  ['#9aa7b4', '#dfe4e8'],
]
/**
 * The drawing limits this: the ninth picture has its crane tip at y = 22, and a tenth would have
 * it at -6, above the edge.
 */
const PHOTOS = 9

const range = (count: number) => Array.from({ length: count }, (_, index) => index)

/** The tower as it grows, under the sky of its day. */
function scene(number: number): string {
  const [above, below] = skies[number % skies.length]!
  const floors = 3 + number
  // Picture 0 has 3 floors and its roof at 336, picture 8 has 11 and its roof at 112. The crane is
  // placed relative to this, so it rises with the building.
  const top = 420 - floors * 28
  const storeys = range(floors).map((floor) => {
    const y = 392 - floor * 28
    const windows = range(7).map(
      (place) => `<rect x="${196 + place * 32}" y="${y + 7}" width="20" height="16"/>`,
    )
    return `<path fill="#b9b2a6" d="M184 ${y}h236v28H184z"/><g fill="#59636e">${windows.join('')}</g>
      <path fill="#8d867a" d="M180 ${y}h244v4H180z"/>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="480">
    <linearGradient id="sky" x2="0" y2="1"><stop stop-color="${above}"/><stop offset="1" stop-color="${below}"/></linearGradient>
    <path fill="url(#sky)" d="M0 0h640v480H0z"/><path fill="#a58b6b" d="M0 415q320-18 640 0v65H0z"/>
    ${storeys.join('')}
    <path fill="none" stroke="#d9921e" stroke-width="7" d="M500 420V${top - 70}M340 ${top - 60}h230M500 ${top - 90}l-150 30M500 ${top - 90}l60 30"/>
    <path stroke="#444" stroke-width="2" d="M380 ${top - 58}v40"/><path fill="#c0392b" d="M366 ${top - 20}h28v8h-28z"/>
    <path fill="#2f6fb3" d="M40 376h96v44H40z"/><path fill="#e8eef4" d="M52 388h22v16H52zm38 0h22v16H90z"/></svg>`
}

/** The stored addresses of photos of one site. */
export async function samplePhotos({ settings }: Service): Promise<string[]> {
  const files = new ObjectFiles(settings.dataDir)
  return Promise.all(
    range(PHOTOS).map(async (number) => {
      const key = `示例/现场照片${number + 1}.png`
      if (!existsSync(files.pathOf(key))) {
        await files.write(key, Readable.from([pngOf(scene(number))]))
      }
      // The file keeps its plain name, and only the address is encoded; encodeURI leaves the slash
      // as it is.
      return `/${BUCKET}/${encodeURI(key)}`
    }),
  )
}
