import { UnreadablePicture } from '@/platform/shrinkImage'
import { keepPicture } from '@/platform/storedPictures'
import { showToast } from '@/platform/toast'
import { storeFile } from '@/service/storage/storeFile'
import type { UploadItem } from '@/service/types/uploadItem'
import { getFileTypeByMime } from './fileTypes'
import { getFileNamePre, type StorageArea } from './storageFolders'

type UploadResult = { success: true; data: { path: string; name: string } } | { success: false; data: string }

type Task = Partial<Pick<UploadItem, 'name' | 'size' | 'fileType' | 'loadProgress' | 'client'>>

const HALF_AN_HOUR = 30 * 60_000
const HALF_A_MINUTE = 30_000

/** Uploads a file into the folder that its area has now. */
export const ossFileUpload = (source: File | Promise<File>, area: StorageArea, task?: Task) =>
  uploadInto(getFileNamePre(area), source, task)

/**
 * Uploads a file into a folder; never rejects, but tells the user what went wrong.
 * A task is given the file's name, size and kind, its progress and, for as long as it lasts, the handle that cancels it.
 * With one the upload outlasts a lost connection; without, the user can only wait, so that it gives up soon.
 */
export async function uploadInto(
  folder: string,
  source: File | Promise<File>,
  task?: Task,
): Promise<UploadResult> {
  const transfer = new AbortController()
  const told: Task = task ?? {}
  told.client = { abort: () => transfer.abort() }
  try {
    const file = await source
    told.name = file.name
    told.size = file.size
    // A photo may have become a JPEG only now.
    told.fileType = getFileTypeByMime(file.type)
    const path = await storeFile(file, folder, {
      signal: transfer.signal,
      patience: task ? HALF_AN_HOUR : HALF_A_MINUTE,
      onProgress: (percent) => (told.loadProgress = percent),
    })
    keepPicture(path, file)
    return { success: true, data: { path, name: file.name } }
  } catch (error) {
    const fault = error instanceof UnreadablePicture ? error.message : '上传失败'
    const message = transfer.signal.aborted ? '取消上传' : fault
    showToast(message)
    return { success: false, data: message }
  } finally {
    told.client = null
  }
}
