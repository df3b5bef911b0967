/*
 * Gathers toast, clipboard, image, date and socket helpers in one object, so that callers import a
 * single name.
 */
import { copyText } from '@/platform/clipboard'
import { emitAppEvent } from '@/platform/events'
import { showToast } from '@/platform/toast'
import { checkAndRequestPermission } from './files/albumPermission'
import { batchSaveImages, downloadImage } from './files/saveImages'
import { formatTime } from './format/dates'

interface Copy {
  content: string
  success?: () => void
  error?: () => void
}

export const $util = {
  toast: showToast,
  // A truthy result of copyText runs success, any other result runs error; both may be left out.
  async uniCopy({ content, success, error }: Copy) {
    if (await copyText(content)) success?.()
    else error?.()
  },
  imageSaveUtils: { batchSaveImages, downloadImage, checkAndRequestPermission },
  formatTime,
  // typeof null is 'object' too, hence the second test. Arrays pass, functions don't.
  isObject: (value: unknown): value is object => typeof value === 'object' && value !== null,
  isWeiXinBrowser: () => false,
  /** Has the presence socket made anew. */
  sendSocketMsg: (payload?: unknown) => emitAppEvent('send-socket-message', payload),
}
