import { onMounted, onScopeDispose, reactive, toValue, type MaybeRefOrGetter } from 'vue'
import { shrinkImage } from '@/platform/shrinkImage'
import { showToast } from '@/platform/toast'
import { useKept } from '@/platform/useKept'
import type { UploadItem } from '@/service/types/uploadItem'
import { getFileTypeByMime } from './fileTypes'
import { uploadInto } from './ossFileUpload'
import { getFileNamePre, type StorageArea } from './storageFolders'
import { UploadQueue } from './uploadQueue'

const newId = () => `${Date.now()}_${Math.random().toString(36).slice(2, 11)}`

export const isStored = (item: UploadItem) => Number(item.status) === 1
export const hasFailed = (item: UploadItem) => Number(item.status) === 3

interface Options {
  area?: MaybeRefOrGetter<StorageArea>
  /** Makes a stored file part of a folder or an album. Unless it says true, the upload has failed. */
  register?: (item: UploadItem) => Promise<boolean>
}

/**
 * Uploads files to the folder of an area, three at a time, for as long as the component lives that asks for it.
 * Each item tells how far it is.
 */
export function useUploads(
  onStored: (item: UploadItem) => void,
  { area = 'c_qvbank', register = async () => true }: Options = {},
) {
  const queue = new UploadQueue(3)
  /** What waits, is under way or has failed. */
  const pending = reactive<UploadItem[]>([])
  const lost = useKept('uploads', () =>
    pending.length ? pending.map(({ name }) => name).join('、') : undefined,
  )
  if (lost) onMounted(() => showToast(`页面已重新加载，${lost as string}需要重新添加`))
  const uploads = new WeakMap<UploadItem, () => Promise<void>>()
  /** What has failed without a line. What was refused would only be refused again. */
  const cutOff = new WeakSet<UploadItem>()

  function add(file: File, read: () => File | Promise<File>): UploadItem {
    return enqueue(
      {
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
      },
      read,
    )
  }

  function enqueue(entry: UploadItem, read?: () => File | Promise<File>): UploadItem {
    const item = reactive(entry)
    // By the time that its turn comes, the user may be on the page of another project department.
    const folder = getFileNamePre(toValue(area))

    /** Tried again, a file that has arrived isn't sent a second time. */
    async function store() {
      if (item.catalog) return true
      const result = await uploadInto(folder, Promise.resolve().then(read!), item)
      if (result.success) item.catalog = result.data.path
      return result.success
    }

    const isWanted = () => pending.includes(item)

    async function upload() {
      if (!isWanted()) return
      item.status = 2
      const isDone = (await store()) && isWanted() && (await register(item))
      if (!isDone) {
        item.status = 3
        if (!navigator.onLine) cutOff.add(item)
      }
      if (!isDone || !isWanted()) return
      drop(item)
      item.status = 1
      onStored(item)
    }
    uploads.set(item, upload)
    pending.push(item)
    queue.addTask(upload)
    return item
  }

  const addFile = (file: File) => add(file, () => file)
  /** Photos go up at the size that a record needs, not at that of the camera. */
  const addPhoto = (photo: File) => add(photo, () => shrinkImage(photo))

  /** What is stored already, such as a photo of the drive, has to be registered alone. */
  const addStored = (item: UploadItem) => enqueue({ ...item, id: newId(), status: '0' })

  function retryUpload(item: UploadItem) {
    const upload = uploads.get(item)
    if (!upload || !hasFailed(item)) return
    cutOff.delete(item)
    Object.assign(item, { status: '0', loadProgress: 0 })
    queue.addTask(upload)
  }

  function drop(item: UploadItem) {
    const position = pending.indexOf(item)
    if (position >= 0) pending.splice(position, 1)
  }

  /** Stops an upload; one that still waits is never sent. */
  function cancelUpload(item: UploadItem) {
    drop(item)
    item.client?.abort()
  }
  const goOn = () => pending.filter((item) => cutOff.has(item)).forEach(retryUpload)
  window.addEventListener('online', goOn)
  onScopeDispose(() => {
    window.removeEventListener('online', goOn)
    ;[...pending].forEach(cancelUpload)
  })

  /** Whether the host may save. Files that are still on their way or have failed would be lost without a word. */
  function isReady() {
    if (pending.length) {
      showToast(pending.every(hasFailed) ? '有附件上传失败，请重试或取消' : '附件正在上传，请稍候')
    }
    return !pending.length
  }

  return { addFile, addPhoto, addStored, retryUpload, cancelUpload, isReady, pending }
}
