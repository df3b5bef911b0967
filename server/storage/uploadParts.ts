import { createReadStream, createWriteStream } from 'node:fs'
import { mkdir, readdir, rename, rm, stat } from 'node:fs/promises'
import { join } from 'node:path'
import type { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { newId, StorageError, type ObjectFiles } from './objectFiles'

const A_DAY = 24 * 60 * 60 * 1000
const noSuchUpload = () => new StorageError(404, 'NoSuchUpload')

/**
 * Uploads in parts, each with a folder of its own. They outlive a restart of the service, and every step can be
 * asked for again: a client that missed the answer can't know whether it was taken.
 */
export class UploadParts {
  private readonly joins = new Map<string, Promise<void>>()

  constructor(private readonly files: ObjectFiles) {}

  async start(): Promise<string> {
    await this.sweep()
    const id = newId()
    await mkdir(join(this.files.unfinished, id))
    return id
  }

  async write(id: string, part: number, content: Readable): Promise<void> {
    const path = join(this.folderOf(id), String(part))
    const draft = `${path}-${newId()}`
    try {
      await pipeline(content, createWriteStream(draft, { flush: true }))
      await rename(draft, path)
    } catch (error) {
      await rm(draft, { force: true })
      throw (error as NodeJS.ErrnoException).code === 'ENOENT' ? noSuchUpload() : error
    }
  }

  /** Makes an object of the parts, one request after the other. */
  async join(id: string, key: string): Promise<void> {
    const path = this.files.placeFor(key)
    const before = this.joins.get(id)?.catch(() => {})
    const turn = Promise.resolve(before).then(() => this.joinNow(id, path))
    this.joins.set(id, turn)
    try {
      await turn
    } finally {
      if (this.joins.get(id) === turn) this.joins.delete(id)
    }
  }

  async drop(id: string): Promise<void> {
    await rm(this.folderOf(id), { recursive: true, force: true })
  }

  private async joinNow(id: string, path: string): Promise<void> {
    const folder = this.folderOf(id)
    const names = await readdir(folder).catch(() => {
      throw noSuchUpload()
    })
    const parts = names.filter((name) => /^\d+$/.test(name)).sort((one, other) => Number(one) - Number(other))
    // It stays until the folder is swept, and tells a repeated request that all is done.
    const whole = join(folder, 'whole')
    if (!names.includes('whole')) {
      if (!parts.length) throw new StorageError(400, 'InvalidPart')
      const draft = join(folder, newId())
      for (const part of parts) {
        await pipeline(
          createReadStream(join(folder, part)),
          createWriteStream(draft, { flags: 'a', flush: true }),
        )
      }
      await rename(draft, whole)
    }
    await this.files.publish(whole, path)
    await Promise.all(parts.map((part) => rm(join(folder, part), { force: true })))
  }

  private folderOf(id: string): string {
    if (!/^[0-9a-f]{32}$/.test(id)) throw noSuchUpload()
    return join(this.files.unfinished, id)
  }

  /** Removes what nobody has gone on with for a day. */
  private async sweep(): Promise<void> {
    for (const name of await readdir(this.files.unfinished)) {
      const path = join(this.files.unfinished, name)
      const { mtimeMs } = await stat(path).catch(() => ({ mtimeMs: Infinity }))
      if (mtimeMs < Date.now() - A_DAY) await rm(path, { recursive: true, force: true })
    }
  }
}
