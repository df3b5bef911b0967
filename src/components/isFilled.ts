import type { FormInstance } from 'vant'

/** Whether a form passes its rules; what is wrong stands at the fields. */
export async function isFilled(form: FormInstance | null): Promise<boolean> {
  try {
    await form?.validate()
    return true
  } catch {
    return false
  }
}
