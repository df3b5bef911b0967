import { showToast } from '@/platform/toast'
import { $util } from './util'

/** Copies a text, or the address of the app, to be sent to somebody. */
export function copyUrl(text = location.href) {
  return $util.uniCopy({ content: text, success: () => showToast('复制成功，请去粘贴发送给好友吧') })
}
