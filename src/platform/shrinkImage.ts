/** Enough to read a label on a photo of the site, at a tenth of what the camera of a phone writes. */
const PHOTO_SIDE = 3000
const QUALITY = 0.85

/** A picture, upright; undefined when the browser can't read it. */
export async function readPicture(file: File): Promise<HTMLImageElement | undefined> {
  // Unlike a bitmap, an image element needn't take the memory of its full size to be drawn small.
  const picture = new Image()
  picture.src = URL.createObjectURL(file)
  const isRead = await new Promise<boolean>((resolve) => {
    picture.onload = () => resolve(true)
    picture.onerror = () => resolve(false)
  })
  URL.revokeObjectURL(picture.src)
  return isRead ? picture : undefined
}

/** Draws a picture no larger than this. */
export function drawSmall(picture: HTMLImageElement, longestSide = PHOTO_SIDE): HTMLCanvasElement {
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(picture.width * scale)
  canvas.height = Math.round(picture.height * scale)
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas
}

/** A picture that this phone can't show; others couldn't either. */
export class UnreadablePicture extends Error {
  constructor() {
    super('无法读取照片')
  }
}

/** Makes a large picture quick to upload and to show. */
export async function shrinkImage(image: File, longestSide = PHOTO_SIDE): Promise<File> {
  const picture = await readPicture(image)
  if (!picture) throw new UnreadablePicture()
  if (Math.max(picture.width, picture.height) <= longestSide) return image
  // Logos and drawings may be transparent.
  const [type, ending] = image.type === 'image/png' ? ['image/png', '.png'] : ['image/jpeg', '.jpg']
  const canvas = drawSmall(picture, longestSide)
  const small = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, QUALITY))
  return small ? new File([small], image.name.replace(/\.\w+$/, '') + ending, { type }) : image
}
