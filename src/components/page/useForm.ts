import { reactive, ref, shallowRef } from 'vue'
import { messageOf, succeeded, type Reply } from '@/service/reply'
import type { Answer } from '@/service/useAnswer'
import { useUnsaved } from '../dialogs/useUnsaved'

interface FormOptions<Fields, Stored> {
  /** What something new begins with. */
  blank: Fields
  /** Asks for what is being changed; left out for something new. */
  load?: false | '' | (() => Promise<Reply<Stored>>)
  /** The fields of what is stored. */
  toFields?: (stored: Stored) => Partial<Fields>
}

/**
 * The fields of a page that writes something new or changes something stored. There is no form before the stored fields
 * have come, nothing replaces them while the user types, and he is asked before he gives up what he typed.
 *
 *     const { fields, stored, settle, goBack } = useForm({
 *       blank: { name: '', mobile: '' },
 *       load: id && (() => $api.getContact({ id })),
 *       toFields: ({ username, mobile }) => ({ name: username, mobile }),
 *     })
 *     const submit = () => save($api.saveContact, { id, ...fields }, () => (settle(), leave(800)))
 *
 *     <NavbarVue title="联系人" is-left-event @left-click="goBack" />
 *     <LoadFrame :of="stored">
 *       <van-form @submit="submit">
 *         <van-field v-model="fields.name" label="姓名" />
 *         <PageButton :busy="isSaving" />
 *       </van-form>
 *     </LoadFrame>
 */
export function useForm<Fields extends object, Stored = unknown>({
  blank,
  load: ask,
  toFields,
}: FormOptions<Fields, Stored>) {
  const fields = reactive(blank) as Fields
  const { settle, goBack } = useUnsaved(() => fields)
  const answer = shallowRef<Fields>()
  const isLoading = ref(false)
  const refusal = ref('')

  async function load() {
    if (!ask) {
      settle()
      answer.value = fields
      return
    }
    isLoading.value = true
    const reply = await ask()
    isLoading.value = false
    refusal.value = messageOf(reply) ?? ''
    if (!succeeded(reply)) return
    Object.assign(fields, toFields?.(reply.data))
    settle()
    answer.value = fields
  }

  load()
  const stored: Answer<Fields> = { answer, isLoading, refusal, load }
  return { fields, stored, settle, goBack }
}
