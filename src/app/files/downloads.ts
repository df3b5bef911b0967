import { confirmed } from '@/components/dialogs/confirmed'
import { isIos } from '@/platform/device'
import { downloadFile, saveFile, shareFile } from '@/platform/files'
import { explainDuring } from '@/platform/permissionPrompt'
import { showToast, underVeil } from '@/platform/toast'

/** Fetches a file under a veil, which goes however it ends; a failure is told. */
async function download(address: string, name: string | undefined, veil: string) {
  try {
    return await underVeil(downloadFile(address, name), veil)
  } catch {
    showToast('下载失败')
  }
}

/** Downloads a file and offers it to the other apps of the phone; false when it reached none. */
export async function otherSave(address: string, name?: string): Promise<boolean> {
  const file = await download(address, name, '请稍等...')
  return file ? shareFile(file) : false
}

/** Downloads a picture and puts it among the phone's own. */
export async function saveToAlbum(address: string, name?: string): Promise<void> {
  const picture = await explainDuring('saveImage', () => download(address, name, '下载中'))
  if (!picture) return
  if (!isIos()) saveFile(picture)
  else if (!(await shareToAlbum(picture))) return
  showToast('保存成功')
}

/** The downloads of an iPhone don't reach its photos; its share sheet does, which only opens soon after a tap. */
async function shareToAlbum(picture: File): Promise<boolean> {
  const isLate = 'share' in navigator && navigator.userActivation?.isActive === false
  if (isLate && !(await confirmed({ title: '下载完成', confirmText: '保存到相册' }))) return false
  return shareFile(picture)
}
