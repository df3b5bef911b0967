import { createHash } from 'node:crypto'
import { mkdirSync } from 'node:fs'
import { readFile, rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import sharp from 'sharp'
import { newId, type ObjectFiles } from './objectFiles'

/** How the app asks the storage for a small copy; other sizes aren't made. */
const REQUEST = 'image/resize,w_320'
const WIDTH = 320
const isPicture = (key: string) => /\.(jpe?g|png|webp|gif)$/i.test(key)
/** What the cameras of phones write. A larger picture could take half a gigabyte of memory. */
const MOST_PIXELS = 52_000_000
/** A scanned drawing, of which only some lines are in memory at a time. */
const MOST_PIXELS_BY_LINE = 110_000_000
/** No picture has a longer one. A forged PNG can name it, and some lines of that would take gigabytes. */
const LONGEST_SIDE = 65_535
const MOST_SECONDS = 10
/** In place of a small copy, says that there is none to be had. Older ones are empty: they are tried again. */
const NONE = Buffer.from('none')

// The content decides who reads a file, whatever its name says: nothing but plain pictures.
sharp.block({ operation: ['VipsForeignLoad'] })
sharp.unblock({
  operation: ['VipsForeignLoadJpeg', 'VipsForeignLoadPng', 'VipsForeignLoadWebp', 'VipsForeignLoadNsgif'],
})
sharp.cache(false)
sharp.concurrency(1)

/** Small copies of stored pictures, made when somebody asks for the first time. The folder may be emptied at any time. */
export class SmallPictures {
  private readonly folder: string
  private last: Promise<unknown> = Promise.resolve()

  constructor(
    dataDir: string,
    private readonly files: ObjectFiles,
  ) {
    this.folder = join(dataDir, 'smallPictures')
    mkdirSync(this.folder, { recursive: true })
  }

  /** The small copy that a request asks for; undefined where the picture itself has to do. */
  async find(key: string, request: unknown): Promise<Buffer | undefined> {
    if (request !== REQUEST || !isPicture(key)) return undefined
    const path = join(this.folder, createHash('sha256').update(key).digest('hex'))
    const read = async () => {
      const copy = await readFile(path).catch(() => undefined)
      return copy?.length ? copy : undefined
    }
    const made = (await read()) ?? (await this.inTurn(async () => (await read()) ?? this.make(key, path)))
    return made?.equals(NONE) ? undefined : made
  }

  /** For the service's end: until what is being made lies in the folder. */
  async settle(): Promise<void> {
    await this.last
  }

  /** One after the other, so that many pictures at once take neither all the memory nor all the threads. */
  private inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
    const result = this.last.then(work)
    this.last = result.catch(() => {})
    return result
  }

  private async make(key: string, path: string): Promise<Buffer | undefined> {
    const file = await this.files.open(key)
    if (!file) return undefined
    await file.close()
    const small = await shrink(this.files.pathOf(key)).catch(() => NONE)
    const draft = `${path}-${newId()}`
    await writeFile(draft, small)
      .then(() => rename(draft, path))
      .catch(() => {}) // Without room for it, it is made again.
    return small
  }
}

async function shrink(path: string): Promise<Buffer> {
  const { width, height, format, isProgressive, orientation = 1 } = await sharp(path).metadata()
  if (Math.max(width, height) > LONGEST_SIDE) return NONE
  // Others lie in memory as a whole, while they are read or turned.
  const isReadByLine = !isProgressive && (format === 'jpeg' || (format === 'png' && orientation === 1))
  return sharp(path, { limitInputPixels: isReadByLine ? MOST_PIXELS_BY_LINE : MOST_PIXELS })
    .autoOrient()
    .resize({ width: WIDTH, withoutEnlargement: true })
    .timeout({ seconds: MOST_SECONDS })
    .toBuffer()
}
