/*
 * Asks a running test service for small copies of pictures and compares size, format and headers
 * with what is expected. Pictures are generated with sharp and written straight into the folder of
 * stored files, then read over the same route that browsers use. Where no copy can be made, the
 * original bytes have to come back.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestService, type TestService } from '../testing/testService'

let service: TestService
beforeAll(async () => {
  service = await startTestService()
  mkdirSync(join(service.dataDir, 'files/工地'), { recursive: true })
})
afterAll(() => service.close())

const photo = (width: number, height: number) =>
  sharp({ create: { width, height, channels: 3, background: '#2a6' } })

/**
 * Goes past the upload and its checks of names, so the folder made in beforeAll has to be there.
 */
const store = (name: string, content: Buffer) =>
  writeFileSync(join(service.dataDir, 'files/工地', name), content)

const read = (name: string, query = '?x-oss-process=image/resize,w_320') =>
  service.app.inject({ url: encodeURI(`/files/工地/${name}`) + query })

test.each(['jpeg', 'png', 'webp', 'gif'] as const)(
  'a small copy of a %s is made once and kept',
  async (kind) => {
    store(`1.${kind}`, await photo(900, 600).toFormat(kind).toBuffer())
    // Both requests may find no copy yet. They take turns in SmallPictures, and the later one
    // reads what the earlier one kept. The height is 600 × 320 / 900 = 213.3, so 213.
    const [reply, again] = await Promise.all([read(`1.${kind}`), read(`1.${kind}`)])
    const { format, width, height } = await sharp(reply.rawPayload).metadata()
    expect({ format, width, height }).toEqual({
      format: kind,
      width: 320,
      height: 213,
    })
    expect(reply.headers).toMatchObject({
      'content-type': `image/${kind}`,
      'cache-control': 'public, max-age=31536000, immutable',
      'content-security-policy': 'sandbox',
    })
    expect(again.rawPayload).toEqual(reply.rawPayload)
  },
)

/**
 * 64 million pixels: more than the 52 million allowed for pictures held in memory as a whole, less
 * than the 110 million for those read by line.
 */
const scan = () => sharp(Buffer.alloc(8000 * 8000), { raw: { width: 8000, height: 8000, channels: 1 } })

test('a scanned drawing has a small copy, too, unless it has to lie in memory as a whole', async () => {
  store('scan.png', await scan().png({ compressionLevel: 1 }).toBuffer())
  const { width, height } = await sharp((await read('scan.png')).rawPayload).metadata()
  expect([width, height]).toEqual([320, 320])
})

test('a photo taken upright stays upright', async () => {
  // Orientation 6 means a quarter turn: 900 × 600 is shown as 600 × 900, and at a width of 320
  // that makes a height of 480.
  store('turned.jpg', await photo(900, 600).withMetadata({ orientation: 6 }).jpeg().toBuffer())
  const { width, height } = await sharp((await read('turned.jpg')).rawPayload).metadata()
  expect([width, height]).toEqual([320, 480])
})

test('what is no plain picture of a camera comes as it is', async () => {
  const drawing = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="900" height="900"/>')
  const huge = await scan().png({ compressionLevel: 1, progressive: true }).toBuffer()
  // As wide as only a forged one is.
  const line = await photo(65_536, 1).png().toBuffer()
  // The first is ruled out by its name, the second by its content, which no permitted loader
  // reads. The third is progressive and so falls under the lower limit of pixels; the last is one
  // pixel over the longest side.
  const files = { 'a.svg': drawing, 'b.jpg': drawing, 'c.png': huge, 'line.png': line }
  for (const [name, content] of Object.entries(files)) {
    store(name, content)
    // For the names that may have a copy, the first request leaves the mark that there is none,
    // and the second one meets that mark.
    for (let time = 0; time < 2; time++) expect((await read(name)).rawPayload.equals(content)).toBe(true)
  }
  store('d.png', await photo(900, 900).png().toBuffer())
  const original = (await read('d.png', '')).rawPayload
  expect((await read('d.png', '?x-oss-process=image/resize,w_9000')).rawPayload).toEqual(original)
  expect((await read('none.png')).statusCode).toBe(404)
})
