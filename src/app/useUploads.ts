/*
 * Queues files for upload and keeps one reactive item per file, which addUpload returns at once
 * and upload changes later. The status goes from '0' to 2 when the item's turn comes, then to 1
 * with the stored path in catalog, or to 3 on failure; onStored hears of successes only.
 */
import { reactive } from 'vue'
import type { UploadItem } from '@/service/types/uploadItem'
import { getFileTypeByMime } from './fileTypes'
import { ossFileUpload } from './ossFileUpload'
import { UploadQueue } from './uploadQueue'

const newId = () => `${Date.now()}_${Math.random().toString(36).slice(2, 11)}`

interface Uploads {
  onStart?: () => void
  onStored: (item: UploadItem) => void
}

/** Uploads files to the drive of the company, three at a time. Each item tells how far it is. */
export function useUploads({ onStart, onStored }: Uploads) {
  const queue = new UploadQueue(3)
  // Holds the very objects that addUpload returned; a copy of an item wouldn't be recognised.
  const cancelled = new WeakSet<UploadItem>()

  async function upload(file: File, item: UploadItem) {
    // Asked only when the turn comes, so an item cancelled while waiting passes through the queue
    // without onStart and keeps its status '0'.
    if (cancelled.has(item)) return
    onStart?.()
    item.status = 2
    const result = await ossFileUpload(file, 'c_qvbank', item)
    if (!result.success) {
      item.status = 3
      return
    }
    item.catalog = result.data.path
    item.status = 1
    onStored(item)
  }

  function addUpload(file: File): UploadItem {
    const item: UploadItem = reactive({
      loadProgress: 0,
      file: '',
      size: file.size,
      name: file.name,
      id: newId(),
      rate: '0 MB/s',
      stTime: Date.now(),
      catalog: '',
      fileType: getFileTypeByMime(file.type),
      abortCheckpoint: null,
      client: null,
      status: '0',
    })
    queue.addTask(() => upload(file, item))
    return item
  }

  /** Stops an upload; one that still waits is never sent. */
  function cancelUpload(item: UploadItem) {
    cancelled.add(item)
    item.client?.abort()
  }

  return { addUpload, cancelUpload }
}
