import { appSettings } from '@/app/appSettings'
import { askBucket, BucketError, type BucketCall } from './bucketRequest'
import { insist } from './insist'
import { newKey } from './newKey'

const PART = 1024 * 1024
const MOST_PARTS = 9000

interface Transfer {
  signal: AbortSignal
  /** From 0 to 100. */
  onProgress?: (percent: number) => void
}

/** Stores a file in a folder of the bucket and gives its address. */
export async function storeFile(
  file: File,
  folder: string,
  { signal, onProgress }: Transfer,
): Promise<string> {
  const key = newKey(folder, file.name)
  const store = file.size > PART ? storeInParts : storeWhole
  await store(file, { key, signal, onProgress: (sent) => onProgress?.(Math.floor((sent / file.size) * 100)) })
  return `${appSettings.storageUrl}/${key}`
}

type Target = Required<Pick<BucketCall, 'key' | 'signal' | 'onProgress'>>

async function storeWhole(file: File, target: Target) {
  await insist(target.signal, (isAgain) =>
    askBucket({ ...target, method: 'PUT', content: file }).catch(unlessDone(isAgain, 409)),
  )
}

/** Part by part, so that a lost connection costs one part at most. */
async function storeInParts(file: File, { key, signal, onProgress }: Target) {
  const type = new Blob([], { type: file.type })
  const started = await insist(signal, () =>
    askBucket({ method: 'POST', key, signal, query: { uploads: '' }, content: type }),
  )
  const uploadId = /<UploadId>(.+?)<\/UploadId>/.exec(started)?.[1] ?? ''
  const size = Math.max(PART, Math.ceil(file.size / MOST_PARTS))
  try {
    for (let start = 0, part = 1; start < file.size; start += size, part++) {
      await insist(signal, () =>
        askBucket({
          method: 'PUT',
          key,
          signal,
          query: { partNumber: String(part), uploadId },
          content: file.slice(start, start + size),
          onProgress: (sent) => onProgress(start + sent),
        }),
      )
    }
    const headers = { 'x-oss-complete-all': 'yes' }
    await insist(signal, (isAgain) =>
      askBucket({ method: 'POST', key, signal, query: { uploadId }, headers }).catch(
        unlessDone(isAgain, 404),
      ),
    )
  } catch (error) {
    askBucket({ method: 'DELETE', key, query: { uploadId } }).catch(() => {})
    throw error
  }
}

/** A request sent again is refused with this status when the first one had arrived and only its answer was lost. */
const unlessDone = (isAgain: boolean, status: number) => (error: BucketError) => {
  if (!isAgain || error.status !== status) throw error
}
