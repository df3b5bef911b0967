import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style'
import { pictureSource } from './ownPictures'
import { openLayer } from './pageStack'

/** Shows pictures over the whole screen, to be swiped and enlarged. */
export function previewImages(images: string[], startPosition = 0) {
  const onClose = openLayer(() => preview?.close())
  const preview = showImagePreview({
    images: images.map(pictureSource),
    startPosition,
    showIndex: images.length > 1,
    closeOnPopstate: false,
    onClose,
  })
}
