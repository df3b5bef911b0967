import { h, ref } from 'vue'
import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import { messageOf, succeeded } from '@/service/reply'
import { confirmed, type Question } from './confirmed'
import PasswordEntry from './PasswordEntry.vue'

interface PasswordCheck extends Pick<Question, 'confirmText' | 'tapOutside'> {
  /** Said when the password is empty. */
  missing?: string
}

/** Has the user confirm a dissolution with his password. What he typed is kept as long as the page lives. */
export function usePasswordCheck({ missing = '请输入密码', tapOutside = false, ...question }: PasswordCheck) {
  const password = ref('')

  async function check() {
    if (!password.value) {
      showToast(missing, 1000)
      return false
    }
    const reply = await $api.checkPassword({ password: password.value })
    showToast(messageOf(reply))
    if (!succeeded(reply)) password.value = ''
    return succeeded(reply)
  }

  return () =>
    confirmed({
      ...question,
      title: '输入密码进行验证',
      content: () =>
        h(PasswordEntry, {
          modelValue: password.value,
          'onUpdate:modelValue': (text) => (password.value = text),
        }),
      isGrave: true,
      tapOutside,
      act: check,
    })
}
