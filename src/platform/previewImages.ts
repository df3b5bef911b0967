import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style'

/** Shows pictures over the whole screen, to be swiped and enlarged. */
export function previewImages(images: string[], startPosition = 0) {
  showImagePreview({ images, startPosition })
}
