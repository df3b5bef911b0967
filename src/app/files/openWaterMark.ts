import { askOver } from '@/platform/askOver'
import { codeForTap } from '@/platform/codeForTap'
import { pickImage } from '@/platform/pickFiles'

const camera = codeForTap(() => import('@/components/files/WaterMarkCamera.vue'))

/**
 * Takes photos that show when, where and for which project they were taken. Each is handed to `keep` at once: the phone may
 * reload the app while the next one is taken.
 */
export async function openWaterMark(keep: (photo: File) => unknown = () => {}): Promise<File[]> {
  const firstPhoto = await pickImage('camera')
  if (!firstPhoto) return []
  const kept: File[] = []
  function onKeep(photo: File) {
    kept.push(photo)
    keep(photo)
  }
  const code = await camera()
  // Nobody takes the same photo twice.
  if (code) await askOver(code.default, { firstPhoto, onKeep })
  else onKeep(firstPhoto)
  return kept
}
