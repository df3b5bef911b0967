import { copyText } from '@/platform/clipboard'
import { showToast } from '@/platform/toast'
import { batchSaveImages, downloadImage } from './files/saveImages'
import { formatTime } from './format/dates'

interface Copy {
  content: string
  success?: () => void
  error?: () => void
}

export const $util = {
  toast: showToast,
  async uniCopy({ content, success, error }: Copy) {
    if (await copyText(content)) success?.()
    else error?.()
  },
  imageSaveUtils: { batchSaveImages, downloadImage },
  formatTime,
}
