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

/** How long a picture may be. A chat in one long picture gets as many pixels as a photo of 4:3, to stay readable. */
function limitFor({ width, height }: HTMLImageElement, photoSide: number): number {
  const stretch = Math.max(width, height) / Math.min(width, height)
  return photoSide * Math.max(1, Math.sqrt(stretch * 0.75))
}

/** Draws a picture no larger than a photo with this side. */
export function drawSmall(picture: HTMLImageElement, photoSide = PHOTO_SIDE): HTMLCanvasElement {
  const longest = Math.max(picture.width, picture.height)
  const side = Math.min(longest, limitFor(picture, photoSide))
  const canvas = document.createElement('canvas')
  // Rounded up, it would be too large again when it is attached to something else.
  canvas.width = Math.floor((picture.width * side) / longest)
  canvas.height = Math.floor((picture.height * side) / longest)
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas
}

/** A JPEG shows black where a picture is transparent. */
function whitenGround(canvas: HTMLCanvasElement) {
  const drawing = canvas.getContext('2d')!
  drawing.globalCompositeOperation = 'destination-over'
  drawing.fillStyle = '#fff'
  drawing.fillRect(0, 0, canvas.width, canvas.height)
}

/** A picture that this phone can't show; others couldn't either. */
export class UnreadablePicture extends Error {
  constructor() {
    super('无法读取照片')
  }
}

/** Makes a large picture quick to upload and to show. */
export async function shrinkImage(image: File, photoSide = PHOTO_SIDE): Promise<File> {
  const picture = await readPicture(image)
  if (!picture) throw new UnreadablePicture()
  if (Math.max(picture.width, picture.height) <= limitFor(picture, photoSide)) return image
  // Logos and drawings may be transparent.
  const [type, ending] = image.type === 'image/png' ? ['image/png', '.png'] : ['image/jpeg', '.jpg']
  const canvas = drawSmall(picture, photoSide)
  if (type === 'image/jpeg') whitenGround(canvas)
  const small = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, QUALITY))
  return small ? new File([small], image.name.replace(/\.\w+$/, '') + ending, { type }) : image
}
