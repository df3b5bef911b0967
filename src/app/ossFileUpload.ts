import { keepPicture } from '@/platform/storedPictures'
import { showToast } from '@/platform/toast'
import { storeFile } from '@/service/storage/storeFile'
import type { UploadItem } from '@/service/types/uploadItem'
import { getFileNamePre, type StorageArea } from './storageFolders'

export type UploadResult =
  { success: true; data: { path: string; name: string } } | { success: false; data: string }

/**
 * Uploads a file into the folder of its area; never rejects, but tells the user what went wrong.
 * A task is given the file's name, its progress and, for as long as it lasts, the handle that cancels it.
 */
export async function ossFileUpload(
  file: File,
  area: StorageArea,
  task: Partial<Pick<UploadItem, 'name' | 'loadProgress' | 'client'>> = {},
): Promise<UploadResult> {
  const transfer = new AbortController()
  task.name = file.name
  task.client = { abort: () => transfer.abort() }
  try {
    const path = await storeFile(file, getFileNamePre(area), {
      signal: transfer.signal,
      onProgress: (percent) => (task.loadProgress = percent),
    })
    keepPicture(path, file)
    return { success: true, data: { path, name: file.name } }
  } catch {
    const message = transfer.signal.aborted ? '取消上传' : '上传失败'
    showToast(message)
    return { success: false, data: message }
  } finally {
    task.client = null
  }
}
