import { pickImage } from '@/platform/pickFiles'
import { shrinkImage } from '@/platform/shrinkImage'
import { underVeil } from '@/platform/toast'
import { ossFileUpload } from './ossFileUpload'

const SIDE = 480

/** For a logo or a face: stores a picture that the user picks and gives its address; nothing when he picked none or it didn't arrive. */
export async function pickSmallPicture(onPicked?: (image: File) => void): Promise<string | undefined> {
  const image = await pickImage()
  if (!image) return undefined
  onPicked?.(image)
  const upload = await underVeil(ossFileUpload(shrinkImage(image, SIDE), 'system'))
  return upload.success ? upload.data.path : undefined
}
