import { h, ref } from 'vue'
import { showToast, underVeil } from '@/platform/toast'
import { $api } from '@/service/api'
import { messageOf, succeeded, type ApiReply, type Reply } from '@/service/reply'
import { confirmed, type Question } from '@/components/dialogs/confirmed'
import PasswordEntry from './PasswordEntry.vue'

interface Dissolution<Data> extends Pick<Question, 'confirmText' | 'tapOutside'> {
  /** Comes before the password. */
  question?: Question
  /** Said when the password is empty. */
  missing?: string
  dissolve: () => Promise<Reply<Data>>
}

/**
 * Dissolves something once the user has confirmed it with his password, and gives the service's answer when it is
 * gone. What he typed is kept as long as the page lives.
 */
export function useDissolution<Data>({
  question,
  missing = '请输入密码',
  tapOutside = false,
  dissolve,
  confirmText,
}: Dissolution<Data>) {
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

  const passwordChecked = () =>
    confirmed({
      title: '输入密码进行验证',
      content: () =>
        h(PasswordEntry, {
          modelValue: password.value,
          'onUpdate:modelValue': (text) => (password.value = text),
        }),
      confirmText,
      isGrave: true,
      tapOutside,
      act: check,
    })

  return async (): Promise<ApiReply<Data> | undefined> => {
    if ((question && !(await confirmed(question))) || !(await passwordChecked())) return
    const reply = await underVeil(dissolve())
    showToast(succeeded(reply) ? '解散成功' : messageOf(reply))
    if (succeeded(reply)) return reply
  }
}
