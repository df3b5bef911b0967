import { askOver } from '@/platform/askOver'
import { pickImage } from '@/platform/pickFiles'

/** Takes photos that show when, where and for which project they were taken. */
export async function openWaterMark(): Promise<File[]> {
  const photo = await pickImage('camera')
  if (!photo) return []
  const { default: WaterMarkCamera } = await import('@/components/files/WaterMarkCamera.vue')
  const kept: File[] = []
  await askOver(WaterMarkCamera, { firstPhoto: photo, onKeep: (marked: File) => kept.push(marked) })
  return kept
}
