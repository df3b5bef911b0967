import { showDialog } from 'vant'
import 'vant/es/dialog/style'
import { batchSaveImages } from '@/app/files/saveImages'
import { tellOnVeil, underVeil } from '@/platform/toast'

/** Saves photos to the phone and says how many have arrived there. */
export async function downloadPhotos(addresses: string[]) {
  const onProgress = (done: number, total: number) => tellOnVeil(`保存中 ${done}/${total}`)
  const { success, failed } = await underVeil(
    batchSaveImages(addresses, { maxConcurrent: 3, onProgress }),
    '准备保存...',
  )
  showDialog({ title: '保存完成', message: `成功: ${success}张，失败: ${failed}张` })
}
