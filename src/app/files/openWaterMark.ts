import { askOver } from '@/platform/askOver'
import { codeForTap } from '@/platform/codeForTap'
import { pickImage } from '@/platform/pickFiles'

const camera = codeForTap(() => import('@/components/files/WaterMarkCamera.vue'))

/** Takes photos that show when, where and for which project they were taken. */
export async function openWaterMark(): Promise<File[]> {
  const photo = await pickImage('camera')
  if (!photo) return []
  const code = await camera()
  // Nobody takes the same photo twice.
  if (!code) return [photo]
  const kept: File[] = []
  await askOver(code.default, { firstPhoto: photo, onKeep: (marked: File) => kept.push(marked) })
  return kept
}
