import { onScopeDispose, reactive } from 'vue'
import { shrinkImage } from '@/platform/shrinkImage'
import { showToast } from '@/platform/toast'
import type { UploadItem } from '@/service/types/uploadItem'
import { getFileTypeByMime } from './fileTypes'
import { ossFileUpload } from './ossFileUpload'
import { UploadQueue } from './uploadQueue'

const newId = () => `${Date.now()}_${Math.random().toString(36).slice(2, 11)}`

/**
 * Uploads files to the drive of the company, three at a time, for as long as the component lives that asks for it.
 * Each item tells how far it is.
 */
export function useUploads(onStored: (item: UploadItem) => void) {
  const queue = new UploadQueue(3)
  const unfinished = reactive(new Set<UploadItem>())

  async function upload(item: UploadItem, read: () => File | Promise<File>) {
    if (!unfinished.has(item)) return
    item.status = 2
    const result = await ossFileUpload(read(), 'c_qvbank', item)
    unfinished.delete(item)
    if (!result.success) {
      item.status = 3
      return
    }
    item.catalog = result.data.path
    item.status = 1
    onStored(item)
  }

  function add(file: File, read: () => File | Promise<File>): UploadItem {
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
    unfinished.add(item)
    queue.addTask(() => upload(item, read))
    return item
  }

  const addFile = (file: File) => add(file, () => file)
  /** Photos go up at the size that a record needs, not at that of the camera. */
  const addPhoto = (photo: File) => add(photo, () => shrinkImage(photo))

  /** Stops an upload; one that still waits is never sent. */
  function cancelUpload(item: UploadItem) {
    unfinished.delete(item)
    item.client?.abort()
  }
  onScopeDispose(() => unfinished.forEach(cancelUpload))

  /** Whether the host may save. It says so when files are still on their way, which would be lost. */
  function isReady() {
    if (unfinished.size) showToast('附件正在上传，请稍候')
    return !unfinished.size
  }

  return { addFile, addPhoto, cancelUpload, isReady, unfinished }
}
