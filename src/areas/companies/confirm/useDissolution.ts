import { h, ref } from 'vue'
import { confirmed, type Question } from '@/components/dialogs/confirmed'
import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import type { Reply } from '@/service/reply'
import { useSave } from '@/service/useSave'
import PasswordEntry from './PasswordEntry.vue'

interface Dissolution<Data> extends Pick<Question, 'confirmText' | 'tapOutside'> {
  /** Comes before the password. */
  question?: Question
  /** Said when the password is empty. */
  missing?: string
  /** Passes on what it is given, by which the service knows a second try. */
  dissolve: (sent: object) => Promise<Reply<Data>>
  /** What follows once it is gone. */
  dissolved: (data: Data) => unknown
}

/**
 * Dissolves something once the user has confirmed it with his password. What he typed is kept as long as the page
 * lives.
 */
export function useDissolution<Data>({
  question,
  missing = '请输入密码',
  tapOutside = false,
  dissolve,
  dissolved,
  confirmText,
}: Dissolution<Data>) {
  const password = ref('')
  const checking = useSave()
  const dissolving = useSave({ says: '解散成功' })

  async function check() {
    if (!password.value) {
      showToast(missing, 1000)
      return false
    }
    const isRight = await checking.save($api.checkPassword, { password: password.value })
    if (!isRight) password.value = ''
    return isRight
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

  return async () => {
    if ((question && !(await confirmed(question))) || !(await passwordChecked())) return
    await dissolving.save(dissolve, {}, dissolved)
  }
}
