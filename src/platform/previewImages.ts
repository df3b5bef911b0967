import { codeForTap } from './codeForTap'
import { ifStillHere } from './pageStack'
import { stopPictures } from './stopPictures'
import { pictureSource } from './storedPictures'

const viewer = codeForTap(() =>
  Promise.all([import('vant/es/image-preview'), import('vant/es/image-preview/style')]),
)

/** Shows pictures over the whole screen, to be swiped and enlarged. */
export async function previewImages(images: string[], startPosition = 0) {
  const code = await ifStillHere(viewer())
  code?.[0].showImagePreview({
    images: images.map(pictureSource),
    startPosition,
    showIndex: images.length > 1,
    // What was still on its way would come all the same.
    onClose: () => document.querySelectorAll<HTMLElement>('.van-image-preview').forEach(stopPictures),
  })
}
