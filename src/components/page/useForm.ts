import { nextTick, onScopeDispose, reactive, ref, shallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { messageOf, succeeded, type Reply } from '@/service/reply'
import { askAgain, type Answer } from '@/service/useAnswer'
import { useSave } from '@/service/useSave'
import { useUnsaved } from '../dialogs/useUnsaved'
import { isSame, merged, type Replaced } from './merged'
import { tellReplaced } from './tellReplaced'

interface FormOptions<Fields, Stored> {
  /** What something new begins with. */
  blank: Fields
  /** Asks for what is being changed; left out for something new. */
  load?: false | '' | (() => Promise<Reply<Stored>>)
  /** The fields of what is stored. */
  toFields?: (stored: Stored) => Partial<Fields>
  /** What the user has typed on top of what others have changed since `start`, where `merged` alone can't tell. */
  merge?: (start: Fields, own: Fields, theirs: Fields, replaced: Replaced) => Fields
  /** Shown when the service has accepted, in place of its message; empty for nothing. */
  says?: string
  /** Closes the sheet on which the form is; one that fills a page is left by going back. */
  close?: () => void
}

/** The form says by itself from which state a save starts, when its answer has named it. */
type ToSend<Sent, Stored> = Stored extends { updatetime: number } ? Omit<Sent, 'updatetime'> : Sent

/**
 * The fields of a page that writes something new or changes something stored. There is no form before the stored fields
 * have come, nothing replaces them while the user types, and he is asked before he gives up what he typed.
 *
 *     const { fields, stored, save, isSaving, leave, goBack } = useForm({
 *       blank: { name: '', mobile: '' },
 *       load: id && (() => $api.getContact({ id })),
 *       toFields: ({ username, mobile }) => ({ name: username, mobile }),
 *     })
 *     const submit = () => save($api.saveContact, { id, ...fields }, () => leave(800))
 *
 *     <NavbarVue title="联系人" is-left-event @left-click="goBack" />
 *     <LoadFrame :of="stored">
 *       <van-form @submit="submit">
 *         <van-field v-model="fields.name" label="姓名" />
 *         <PageButton :busy="isSaving" />
 *       </van-form>
 *     </LoadFrame>
 *
 * `save` is that of `useSave`. It also sends the `updatetime` of the answer; when somebody else has changed the record
 * since, the form takes over what he has changed and keeps what was typed, so that the next tap saves both. What was typed
 * is there again after a reload.
 */
export function useForm<Fields extends object, Stored = unknown>({
  blank,
  load: ask,
  toFields,
  merge,
  says,
  close,
}: FormOptions<Fields, Stored>) {
  const fields = reactive(blank) as Fields
  const { settle, settleAs, outlast, goBack } = useUnsaved(() => fields, undefined, close)
  const { save: send, isSaving, leave } = useSave({ says, outdated: (_, refusal) => refresh(refusal) })
  const answer = shallowRef<Fields>()
  const isLoading = ref(false)
  const refusal = ref('')
  let updatetime: number | undefined
  /** What the user began with, as text. */
  let base = '{}'
  /** What was typed before the app was reloaded, which closes sheets. */
  let typed = close ? undefined : outlast(() => ({ own: fields, start: JSON.parse(base) as Fields }))
  const isResumed = Boolean(typed)
  let isClosed = false
  onScopeDispose(() => (isClosed = true))

  async function load() {
    if (ask) {
      isLoading.value = true
      const reply = await ask()
      isLoading.value = false
      refusal.value = messageOf(reply) ?? ''
      if (!succeeded(reply)) return
      take(reply.data)
    }
    base = settle()
    if (typed) Object.assign(fields, merged(typed.start, typed.own, JSON.parse(base)))
    typed = undefined
    answer.value = fields
  }

  function take(stored: Stored): Partial<Fields> | undefined {
    updatetime = (stored as { updatetime?: number } | undefined)?.updatetime
    const theirs = toFields?.(stored)
    Object.assign(fields, theirs)
    return theirs
  }

  /** Shows what is stored by now beneath what the user has typed; after a refusal, with what his next save would replace. */
  async function refresh(refusal = '') {
    const reply = ask && !isClosed && (await ask())
    if (!reply || !succeeded(reply)) return
    const own = { ...fields }
    const start = JSON.parse(base) as Fields
    const theirs = { ...start, ...take(reply.data) }
    startFrom(theirs)
    const replaced: unknown[] = []
    Object.assign(
      fields,
      (merge ?? merged)(start, own, theirs, (value) => replaced.push(value)),
    )
    if (refusal) tellReplaced(refusal, replaced)
  }

  /** In the order of the fields, by whose text a change is seen. */
  function startFrom(values: Fields) {
    const entries = Object.keys(fields).map((name) => [name, values[name as keyof Fields]])
    base = settleAs(JSON.stringify(Object.fromEntries(entries)))
  }

  /** Fills in what a new form begins with and what comes later than the form; not where the user was quicker. */
  function begin(values: Partial<Fields>) {
    const start = JSON.parse(base) as Fields
    const names = Object.keys(values) as (keyof Fields)[]
    const untouched = names.filter((name) => isSame(fields[name], start[name]))
    const given = Object.fromEntries(untouched.map((name) => [name, values[name]])) as Partial<Fields>
    Object.assign(fields, given)
    startFrom({ ...start, ...given })
  }

  async function save<Sent extends object, Data>(
    operation: (params: Sent) => Promise<Reply<Data>>,
    params: NoInfer<ToSend<Sent, Stored>>,
    accepted?: (data: Data) => unknown,
  ): Promise<boolean> {
    const sent = JSON.stringify(fields)
    const isAccepted = await send(operation, { updatetime, ...params } as unknown as Sent, (data) => {
      settleAs(sent)
      // What follows something new on the same page begins with a blank form.
      if (ask) base = sent
      return accepted?.(data)
    })
    await nextTick()
    // What follows on the same page starts from this save.
    if (isAccepted && !isSaving.value) await refresh()
    return isAccepted
  }

  load()
  const stored: Answer<Fields> = { answer, isLoading, refusal, load }
  onPageShow(() => askAgain(stored))
  return { fields, stored, isResumed, begin, refresh, settle, goBack, save, isSaving, leave }
}
