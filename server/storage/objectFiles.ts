import { randomBytes } from 'node:crypto'
import { createReadStream, createWriteStream, mkdirSync, rmSync } from 'node:fs'
import { link, mkdir, open, readdir, rename, rm, type FileHandle } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import type { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'

/** A refusal in the words of the storage. */
export class StorageError extends Error {
  constructor(
    readonly statusCode: number,
    readonly code: string,
  ) {
    super(code)
  }
}

export const BUCKET = 'files'
/** In bytes, as file systems count. */
const LONGEST_NAME = 255
const newId = () => randomBytes(16).toString('hex')
const isMissing = (error: unknown) => (error as NodeJS.ErrnoException).code === 'ENOENT'

/** The name of an object by its stored address, which may begin with the service's host; empty for any other text. */
export function keyOf(address: string): string {
  try {
    const path = decodeURIComponent(new URL(address, 'http://service').pathname)
    const start = `/${BUCKET}/`
    return path.startsWith(start) ? path.slice(start.length) : ''
  } catch {
    return ''
  }
}

/** The objects of the bucket, as files in a folder. An object is written whole or not at all, and never again. */
export class ObjectFiles {
  readonly folder: string
  private readonly unfinished: string

  constructor(dataDir: string) {
    this.folder = join(dataDir, 'files')
    this.unfinished = join(dataDir, 'unfinishedFiles')
    rmSync(this.unfinished, { recursive: true, force: true })
    for (const folder of [this.folder, this.unfinished]) mkdirSync(folder, { recursive: true })
  }

  /** The file of an object. No name leads out of the folder, or to a hidden file. */
  pathOf(key: string): string {
    const names = key.split('/')
    const isPlain = (name: string) =>
      Buffer.byteLength(name) <= LONGEST_NAME && !/^\.|^$|[\\:\x00-\x1f]/.test(name)
    if (!names.every(isPlain)) throw new StorageError(400, 'InvalidObjectName')
    return join(this.folder, ...names)
  }

  /** The file to read from, when there is one. */
  async open(key: string): Promise<FileHandle | undefined> {
    try {
      return await open(this.pathOf(key))
    } catch {
      return undefined
    }
  }

  async write(key: string, content: Readable): Promise<void> {
    const path = this.pathOf(key)
    const draft = join(this.unfinished, newId())
    try {
      await pipeline(content, createWriteStream(draft))
      await this.publish(draft, path)
    } finally {
      await rm(draft, { force: true })
    }
  }

  async startParts(): Promise<string> {
    const id = newId()
    await mkdir(join(this.unfinished, id))
    return id
  }

  async writePart(id: string, part: number, content: Readable): Promise<void> {
    const path = join(this.partsOf(id), String(part))
    const draft = `${path}-${newId()}`
    try {
      await pipeline(content, createWriteStream(draft))
      await rename(draft, path)
    } catch (error) {
      await rm(draft, { force: true })
      throw isMissing(error) ? new StorageError(404, 'NoSuchUpload') : error
    }
  }

  async joinParts(id: string, key: string): Promise<void> {
    const folder = this.partsOf(id)
    const names = await readdir(folder).catch(() => {
      throw new StorageError(404, 'NoSuchUpload')
    })
    const parts = names.filter((name) => /^\d+$/.test(name)).sort((one, other) => Number(one) - Number(other))
    if (!parts.length) throw new StorageError(400, 'InvalidPart')
    const whole = join(folder, 'whole')
    for (const part of parts) {
      await pipeline(createReadStream(join(folder, part)), createWriteStream(whole, { flags: 'a' }))
    }
    await this.publish(whole, this.pathOf(key))
    await this.dropParts(id)
  }

  async dropParts(id: string): Promise<void> {
    await rm(this.partsOf(id), { recursive: true, force: true })
  }

  private partsOf(id: string): string {
    if (!/^[0-9a-f]{32}$/.test(id)) throw new StorageError(404, 'NoSuchUpload')
    return join(this.unfinished, id)
  }

  private async publish(draft: string, path: string): Promise<void> {
    await mkdir(dirname(path), { recursive: true })
    await link(draft, path).catch((error: NodeJS.ErrnoException) => {
      throw error.code === 'EEXIST' ? new StorageError(409, 'FileAlreadyExists') : error
    })
  }
}
