/*
 * Asks for the mailed code in a dialog and has the service unbind the address with it. One ref
 * carries the code: the dialog's field writes it and the action reads it. After success the
 * address is emptied locally first, then the user is read again.
 */
import { h, ref } from 'vue'
import { refreshUser, updateUser } from '@/app/session/session'
import { store } from '@/app/session/store'
import { confirmed } from '@/components/dialogs/confirmed'
import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import { useSave } from '@/service/useSave'
import EmailCode from './EmailCode.vue'

/** Takes the user's e-mail address from his account, once he gives the code that was mailed there. */
export function useEmailRelease() {
  const { save } = useSave()
  const code = ref('')

  function released() {
    updateUser({ email: '' })
    void refreshUser()
  }

  async function act() {
    if (code.value) return save($api.unbindEmail, { code: code.value }, released)
    showToast('请输入验证码')
    return false
  }

  return () => {
    // The ref outlives a single dialog, so a code typed earlier would still be in it.
    code.value = ''
    return confirmed({
      title: '解绑邮箱',
      content: () =>
        h(EmailCode, {
          email: store.vuex_info.email ?? '',
          modelValue: code.value,
          'onUpdate:modelValue': (text: string) => (code.value = text),
        }),
      act,
    })
  }
}
