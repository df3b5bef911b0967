import type { ImagePreviewInstance } from 'vant'
import type { ComponentPublicInstance } from 'vue'
import { codeForTap } from './codeForTap'
import { ifStillHere } from './pageStack'
import { stopPictures } from './stopPictures'
import { pictureSource } from './storedPictures'

const viewer = codeForTap(() =>
  Promise.all([import('vant/es/image-preview'), import('vant/es/image-preview/style')]),
)

/** The one viewer of the control kit, which only closes by itself. */
let shown: ComponentPublicInstance & { close: () => void }

/** Shows pictures over the whole screen, to be swiped and enlarged. */
export async function previewImages(images: string[], startPosition = 0) {
  const code = await ifStillHere(viewer())
  if (!code) return
  shown = code[0].showImagePreview({
    images: images.map(pictureSource),
    startPosition,
    showIndex: images.length > 1,
    // A scanned drawing is to be read.
    maxZoom: 10,
    // Out of the app's column, since a phone is turned to see more. What lies there is printed by half.
    teleport: matchMedia('(pointer: coarse)').matches ? 'html' : 'body',
    // What was still on its way would come all the same.
    onClose: () => {
      document.querySelectorAll<HTMLElement>('.van-image-preview').forEach(stopPictures)
      window.removeEventListener('keydown', turnByKey)
    },
    ...{ onClick: clickByMouse },
  }) as typeof shown
  window.addEventListener('keydown', turnByKey)
}

/** A mouse can't swipe. */
function turnByKey({ key }: KeyboardEvent) {
  const { prev, next } = shown.$.subTree.component!.proxy as ImagePreviewInstance
  if (key === 'ArrowLeft') prev()
  if (key === 'ArrowRight') next()
}

/** The viewer keeps the clicks of fingers for itself. A mouse enlarges a picture in a tab of its own. */
function clickByMouse({ target, detail }: MouseEvent) {
  // The second of a double click, of which the first has opened the viewer.
  if (detail > 1) return
  if (target instanceof HTMLImageElement) open(target.src)
  else shown.close()
}
