import { h, ref } from 'vue'
import { showToast } from '@/platform/toast'
import { confirmed } from '@/components/dialogs/confirmed'
import TransferEntry, { type TransferTexts } from './TransferEntry.vue'

/** What proves that the super administrator himself hands over the role. */
interface TransferProof {
  password: string
  code: string
}

interface TransferOptions extends TransferTexts {
  title: string
  confirmText?: string
  isGrave?: boolean
  /** What is missing, if anything is. */
  missing: (proof: TransferProof) => string | undefined
  /** Hands over the role; the dialog stays open unless this answers true. */
  transfer: (proof: TransferProof) => Promise<boolean>
}

/** Hands over a super administrator's role, confirmed with his password and a code sent to his phone. */
export function useTransfer({ title, confirmText, isGrave, missing, transfer, ...texts }: TransferOptions) {
  const password = ref('')
  const code = ref('')

  async function act() {
    const proof = { password: password.value, code: code.value }
    const message = missing(proof)
    showToast(message)
    return !message && transfer(proof)
  }

  return () =>
    confirmed({
      title,
      content: () =>
        h(TransferEntry, {
          texts,
          password: password.value,
          code: code.value,
          'onUpdate:password': (text) => (password.value = text),
          'onUpdate:code': (text) => (code.value = text),
        }),
      confirmText,
      isGrave,
      act,
    })
}
