import { ossFileUpload } from '@/app/files/ossFileUpload'
import { pickImage } from '@/platform/pickFiles'
import { shrinkImage } from '@/platform/shrinkImage'
import { underVeil } from '@/platform/toast'

const LOGO_SIDE = 480

/** Stores a picture that the user picks and gives its address; nothing when he picked none or it didn't arrive. */
export async function pickLogo(onPicked?: (image: File) => void): Promise<string | undefined> {
  const image = await pickImage()
  if (!image) return undefined
  onPicked?.(image)
  const upload = await underVeil(ossFileUpload(shrinkImage(image, LOGO_SIDE), 'system'))
  return upload.success ? upload.data.path : undefined
}
