import { reactive, ref } from 'vue'
import { workspaceIds } from '@/app/session/workspace'
import { showToast, underVeil } from '@/platform/toast'
import { messageOf, sameId, succeeded, type Reply } from '@/service/reply'
import type { WorkTypeRate } from '@/service/types/ledger'
import { useUnsaved } from '@/components/dialogs/useUnsaved'
import type { LedgerKind } from './ledgerKind'
import type { TypeEntry } from './TypeSheet.vue'

/** A type that was added before its ledger exists has an id of the page's own, which is never sent. */
export type ListedType = WorkTypeRate & { isNew?: true }

/** A ledger that is being written. In an existing one types come, go and move at once; the rest waits for `save`. */
export function useLedger({ operations, idParam }: LedgerKind, id: string | undefined) {
  const header = reactive({ title: '', relate_man: '', relate_phone: '' })
  const types = ref<ListedType[]>([])
  const mayDelete = ref(false)
  /** Until a stored ledger has come there is nothing to write in, and nothing to save over it. */
  const isReady = ref(!id)
  const hasFailed = ref(false)
  /** How many changes of types wait for `save`. */
  const waiting = ref(0)
  /** The state from which the edit starts. */
  let updatetime: number | undefined
  const { settle, goBack } = useUnsaved(() => [header, waiting.value])

  async function load() {
    hasFailed.value = false
    const reply = await operations.details({ ...workspaceIds(), id })
    hasFailed.value = !succeeded(reply)
    if (!succeeded(reply)) return
    isReady.value = true
    const { title, relate_man, relate_phone, type_list, project_auth } = reply.data
    Object.assign(header, { title, relate_man, relate_phone })
    types.value = type_list
    updatetime = reply.data.updatetime
    settle()
    mayDelete.value ||= /[14]/.test(project_auth)
  }

  /** Changes a type of the list, or adds one. */
  async function saveType(entry: TypeEntry, type?: ListedType) {
    if (type || !id) waiting.value++
    if (type) {
      Object.assign(type, entry)
      return
    }
    if (!id) {
      const ownId = Math.random().toString(36).slice(2, 11)
      types.value.push({ ...entry, id: ownId, can_del: 1, isNew: true })
      return
    }
    const reply = await underVeil(operations.addType({ ...workspaceIds(), [idParam]: id, ...entry }))
    showToast(messageOf(reply))
    if (succeeded(reply)) types.value.push({ ...entry, id: reply.data.id, can_del: 1 })
  }

  async function removeType(type: ListedType) {
    if (!type.isNew) {
      const reply = await operations.removeType({ ...workspaceIds(), id: type.id })
      showToast(messageOf(reply))
      if (!succeeded(reply)) return
    }
    types.value = types.value.filter((other) => other !== type)
  }

  async function sortTypes(ids: string[]) {
    const before = types.value
    types.value = ids.flatMap((sorted) => types.value.find((type) => sameId(type.id, sorted)) ?? [])
    if (!id || !operations.sortTypes) return
    const reply = await operations.sortTypes({ ids: ids.join(',') })
    showToast(messageOf(reply))
    if (succeeded(reply)) await load()
    else types.value = before
  }

  async function save(): Promise<Reply> {
    const reply = await operations.save({
      ...workspaceIds(),
      ...header,
      work_type: types.value.map(({ isNew, ...type }) => (isNew ? { ...type, id: undefined } : type)),
      id,
      updatetime,
    })
    if (succeeded(reply)) settle()
    return reply
  }

  const remove = () => operations.remove({ id, ...workspaceIds() })

  if (id) load()
  else settle()
  return {
    header,
    types,
    mayDelete,
    isReady,
    hasFailed,
    load,
    saveType,
    removeType,
    sortTypes,
    save,
    remove,
    goBack,
  }
}
