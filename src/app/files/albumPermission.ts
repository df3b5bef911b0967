import { albumRight, askForAlbum } from '@/platform/album'
import { showToast } from '@/platform/toast'

/** Whether the app may write to the phone's album, which the user is asked where he hasn't said it yet. */
export async function checkAndRequestPermission(): Promise<boolean> {
  await new Promise((resolve) => setTimeout(resolve, 100))
  const right = await albumRight()
  if (right === 'denied') showToast('请在设置中开启相册权限')
  if (right !== 'prompt') return right === 'granted'
  try {
    const agrees = await askForAlbum()
    if (!agrees) showToast('需要相册权限才能保存图片')
    return agrees
  } catch {
    showToast('请求相册权限失败')
    return false
  }
}
