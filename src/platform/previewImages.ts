import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style'
import { pictureSource } from './storedPictures'

/** Shows pictures over the whole screen, to be swiped and enlarged. */
export function previewImages(images: string[], startPosition = 0) {
  showImagePreview({ images: images.map(pictureSource), startPosition, showIndex: images.length > 1 })
}
