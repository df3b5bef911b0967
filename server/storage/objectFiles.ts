import { randomBytes } from 'node:crypto'
import { createWriteStream, mkdirSync } from 'node:fs'
import { link, mkdir, open, rm, stat, type FileHandle } from 'node:fs/promises'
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
/** In bytes, as file systems and the storage count. */
const LONGEST_NAME = 255
const LONGEST_KEY = 1023
export const newId = () => randomBytes(16).toString('hex')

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
  /** For drafts. Whatever is killed leaves them here. */
  readonly unfinished: string

  constructor(dataDir: string) {
    this.folder = join(dataDir, 'files')
    this.unfinished = join(dataDir, 'unfinishedFiles')
    for (const folder of [this.folder, this.unfinished]) mkdirSync(folder, { recursive: true })
  }

  /** The file of an object. No name leads out of the folder, or to a hidden file. */
  pathOf(key: string): string {
    const names = key.split('/')
    const isPlain = (name: string) =>
      Buffer.byteLength(name) <= LONGEST_NAME && !/^\.|^$|[\\:\x00-\x1f]/.test(name)
    if (Buffer.byteLength(key) > LONGEST_KEY || !names.every(isPlain)) {
      throw new StorageError(400, 'InvalidObjectName')
    }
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

  /** Where a new object goes. Without an ending, it could take the name of a folder that others need. */
  placeFor(key: string): string {
    if (!/(^|\/)[0-9a-f]{32}\/[^/]+$|\.[^./]+$/.test(key)) throw new StorageError(400, 'InvalidObjectName')
    return this.pathOf(key)
  }

  async write(key: string, content: Readable): Promise<void> {
    const path = this.placeFor(key)
    const draft = join(this.unfinished, newId())
    try {
      await pipeline(content, createWriteStream(draft, { flush: true }))
      await this.publish(draft, path)
    } finally {
      await rm(draft, { force: true })
    }
  }

  /** Makes a finished draft an object. The same draft may come again; another one finds the name taken. */
  async publish(draft: string, path: string): Promise<void> {
    // Fails where an object has the name of a folder.
    await mkdir(dirname(path), { recursive: true }).catch(refuseFor('EEXIST', 'ENOTDIR'))
    if (await isSameFile(draft, path)) return
    await link(draft, path).catch(refuseFor('EEXIST'))
  }
}

async function isSameFile(one: string, other: string): Promise<boolean> {
  const [first, second] = await Promise.all([stat(one), stat(other).catch(() => undefined)])
  return first.ino === second?.ino
}

const refuseFor =
  (...codes: string[]) =>
  (error: NodeJS.ErrnoException) => {
    throw codes.includes(error.code ?? '') ? new StorageError(409, 'FileAlreadyExists') : error
  }
