import { downloadFile, saveFile } from '@/platform/files'
import { explainDuring } from '@/platform/permissionPrompt'

const TIME_OUT = 15_000
/** In milliseconds: browsers drop what comes after ten downloads within a second, and tell nobody. */
const BETWEEN_SAVES = 120

interface Options {
  /** How many pictures are on their way at the same time. */
  maxConcurrent?: number
  onProgress?: (done: number, total: number) => void
  onComplete?: (saved: number, failed: number) => void
  onError?: (index: number, url: string, message: string) => void
}

interface SavedImage {
  index: number
  url: string
  success: boolean
  message: string
}

type Download = { success: true; file: File } | { success: false; message: string }

export async function downloadImage(url: string): Promise<Download> {
  try {
    return { success: true, file: await downloadFile(url, undefined, AbortSignal.timeout(TIME_OUT)) }
  } catch (error) {
    const { status } = error as { status?: number }
    return { success: false, message: status ? `下载失败，状态码: ${status}` : '下载失败' }
  }
}

/** Saves pictures to the phone, a few at a time; one that fails doesn't hold up the others. */
export async function batchSaveImages(urls: string[], options: Options = {}) {
  const { maxConcurrent = 2, onProgress, onComplete, onError } = options
  const results: SavedImage[] = []
  const waiting = urls.entries()
  let lastSave = Promise.resolve()
  const saveInTurn = (file: File) => (lastSave = lastSave.then(() => saveWithPause(file)))

  async function work() {
    for (const [index, url] of waiting) {
      const download = await downloadImage(url)
      if (download.success) await saveInTurn(download.file)
      else onError?.(index, url, download.message)
      const message = download.success ? '保存成功' : download.message
      results.push({ index, url, success: download.success, message })
      onProgress?.(results.length, urls.length)
    }
  }
  await explainDuring('saveImage', () => Promise.all(Array.from({ length: maxConcurrent }, work)))

  const success = results.filter((result) => result.success).length
  const failed = results.length - success
  onComplete?.(success, failed)
  return { success, failed, results }
}

function saveWithPause(file: File): Promise<void> {
  saveFile(file)
  return new Promise((resolve) => setTimeout(resolve, BETWEEN_SAVES))
}
