/*
 * Passes a non-empty address to `writeMail`; an empty one brings a toast.
 */
import { writeMail } from '@/platform/phone'
import { showToast } from '@/platform/toast'

export function sendMyEmail(address: string) {
  if (address) writeMail(address)
  else showToast('请输入邮箱')
}
