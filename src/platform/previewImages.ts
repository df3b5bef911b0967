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
  const shown = code?.[0].showImagePreview({
    images: images.map(pictureSource),
    startPosition,
    showIndex: images.length > 1,
    // A scanned drawing is to be read.
    maxZoom: 10,
    // What was still on its way would come all the same.
    onClose: () => document.querySelectorAll<HTMLElement>('.van-image-preview').forEach(stopPictures),
    ...{ onClick: (click: MouseEvent) => clickByMouse(click, () => shown.close()) },
  }) as { close: () => void }
}

/** The viewer keeps the clicks of fingers for itself. A mouse enlarges a picture in a tab of its own. */
function clickByMouse({ target, detail }: MouseEvent, close: () => void) {
  // The second of a double click, of which the first has opened the viewer.
  if (detail > 1) return
  if (target instanceof HTMLImageElement) open(target.src)
  else close()
}
