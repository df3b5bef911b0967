/** A photo of several MB would slow every list that shows it small. What can't be read goes on as it is. */
export async function shrinkImage(image: File, longestSide = 480): Promise<File> {
  const picture = await createImageBitmap(image).catch(() => undefined)
  const scale = picture ? longestSide / Math.max(picture.width, picture.height) : 1
  if (!picture || scale >= 1) return image
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(picture.width * scale)
  canvas.height = Math.round(picture.height * scale)
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height)
  const small = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, image.type))
  return small ? new File([small], image.name, { type: small.type }) : image
}
