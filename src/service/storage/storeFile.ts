import { appSettings } from '@/appSettings'
import { askBucket } from './bucketRequest'
import { insist, type Persistence } from './insist'
import { newKey } from './newKey'

const PART = 1024 * 1024
const MOST_PARTS = 9000

interface Transfer extends Persistence {
  /** From 0 to 100. */
  onProgress?: (percent: number) => void
}

/** Stores a file in a folder of the bucket and gives its address. */
export async function storeFile(file: File, folder: string, transfer: Transfer): Promise<string> {
  const key = newKey(folder, file.name)
  const store = file.size > PART ? storeInParts : storeWhole
  const onProgress = (sent: number) => transfer.onProgress?.(Math.floor((sent / (file.size || 1)) * 100))
  await store(file, { ...transfer, key, onProgress })
  return `${appSettings.storageUrl}/${key}`
}

interface Target extends Persistence {
  key: string
  onProgress: (sent: number) => void
}

async function storeWhole(file: File, target: Target) {
  await insist(target, (isAgain) =>
    askBucket({ ...target, method: 'PUT', content: file }).catch(unlessStored(isAgain, target)),
  )
}

/** Part by part, so that a lost connection costs one part at most. */
async function storeInParts(file: File, target: Target) {
  const { key, signal, onProgress } = target
  const type = new Blob([], { type: file.type })
  const started = await insist(target, () =>
    askBucket({ method: 'POST', key, signal, query: { uploads: '' }, content: type }),
  )
  const uploadId = /<UploadId>(.+?)<\/UploadId>/.exec(started)?.[1] ?? ''
  const size = Math.max(PART, Math.ceil(file.size / MOST_PARTS))
  try {
    for (let start = 0, part = 1; start < file.size; start += size, part++) {
      await insist(target, () =>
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
    await insist(target, (isAgain) =>
      askBucket({ method: 'POST', key, signal, query: { uploadId }, headers }).catch(
        unlessStored(isAgain, target),
      ),
    )
  } catch (error) {
    askBucket({ method: 'DELETE', key, query: { uploadId } }).catch(() => {})
    throw error
  }
}

/** Of a request that is sent again, the first may have arrived and only its answer was lost: the storage knows. */
const unlessStored =
  (isAgain: boolean, { key, signal }: Target) =>
  async (error: unknown) => {
    if (!isAgain) throw error
    await askBucket({ method: 'HEAD', key, signal }).catch(() => {
      throw error
    })
  }
