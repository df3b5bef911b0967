import { goPage } from '@/app/navigation/goPage'
import { scanCode } from '@/platform/scanCode'
import { showToast } from '@/platform/toast'

/** Scans the code that the PC client shows and asks the user there to confirm. */
export async function signInOnPc() {
  try {
    const unqiue = await scanCode()
    if (unqiue) goPage('pages/login/pc_login', { unqiue })
  } catch {
    showToast('扫码失败')
  }
}
