import type { FormInstance } from 'vant'
import { showToast } from '@/platform/toast'

/** Whether a form is filled in; says what is missing, because a question may lie over the marked fields. */
export async function isComplete(form: FormInstance | null): Promise<boolean> {
  try {
    await form?.validate()
    return true
  } catch (errors) {
    const [first] = errors as { name: string; message: string }[]
    showToast(`${first?.message}${first?.name}`)
    return false
  }
}
