import { ref } from 'vue'
import { workspaceIds } from '@/app/session/workspace'
import { merged } from '@/components/page/merged'
import { useForm } from '@/components/page/useForm'
import { randomId } from '@/platform/randomId'
import { underVeil } from '@/platform/toast'
import { sameId, succeeded, type Id } from '@/service/reply'
import { projectAllows } from '@/service/rights'
import type { WorkTypeRate } from '@/service/types/ledger'
import { useSave } from '@/service/useSave'
import type { LedgerKind } from './ledgerKind'
import type { TypeEntry } from './TypeSheet.vue'

/** A type that was added before its ledger exists has an id of the page's own, which is never sent. */
export type ListedType = WorkTypeRate & { isNew?: true }

/** A ledger that is being written. In an existing one types come, go and move at once; the rest waits for `save`. */
export function useLedger({ operations, idParam, saysSaved }: LedgerKind, id: string | undefined) {
  const types = ref<ListedType[]>([])
  /** As they were read last: what the user has changed since stays. */
  let shown: ListedType[] = []
  const mayDelete = ref(false)
  const hasUses = ref(false)
  const { save: send } = useSave({ outdated: lookAgain })
  /** The ledger with all that it holds, as the user has seen it: he deletes nothing else. */
  let seen: number | undefined
  const removal = useSave({ outdated: lookAgain })

  const { fields, ...form } = useForm({
    says: saysSaved ? undefined : '',
    blank: {
      title: '',
      relate_man: '',
      relate_phone: '',
      /** How many changes of types wait for the save. */
      waiting: 0,
    },
    load: id && (() => operations.details({ ...workspaceIds(), id })),
    toFields({ title, relate_man, relate_phone, ...ledger }) {
      takeTypes(ledger.type_list)
      seen = ledger.whole_updatetime
      hasUses.value = ledger.group_log.length > 0
      mayDelete.value = projectAllows(ledger.project_auth, 'delete')
      return { title, relate_man, relate_phone }
    },
  })

  /** What the user has done with them stays. */
  function takeTypes(stored: WorkTypeRate[]) {
    types.value = merged(shown, types.value, stored) as ListedType[]
    shown = structuredClone(stored)
  }

  async function lookAgain() {
    const reply = await operations.details({ ...workspaceIds(), id: id! })
    if (!succeeded(reply)) return
    takeTypes(reply.data.type_list)
    seen = reply.data.whole_updatetime
    hasUses.value = reply.data.group_log.length > 0
  }

  const remove = (gone: () => void) =>
    removal.save(operations.remove, { id: id!, ...workspaceIds(), updatetime: seen }, () =>
      removal.leave(1500, gone),
    )

  /** Changes a type of the list, or adds one; false when that was refused. */
  async function saveType(entry: TypeEntry, type?: ListedType): Promise<boolean> {
    function added({ id }: { id: Id }) {
      for (const list of [types.value, shown]) list.push({ ...entry, id, can_del: 1 })
    }
    if (id && !type) {
      return underVeil(send(operations.addType, { ...workspaceIds(), [idParam]: id, ...entry }, added))
    }
    fields.waiting++
    if (type)
      types.value = types.value.map((other) => (sameId(other.id, type.id) ? { ...other, ...entry } : other))
    else types.value.push({ ...entry, id: randomId(), can_del: 1, isNew: true })
    return true
  }

  async function removeType(type: ListedType) {
    const isGone =
      type.isNew ||
      (await send(operations.removeType, { ...workspaceIds(), id: type.id })) ||
      // A colleague was quicker.
      !shown.some((other) => sameId(other.id, type.id))
    if (isGone) types.value = types.value.filter((other) => !sameId(other.id, type.id))
  }

  async function sortTypes(ids: string[]) {
    const before = types.value
    types.value = ids.flatMap((sorted) => types.value.find((type) => sameId(type.id, sorted)) ?? [])
    if (!id || !operations.sortTypes) return
    const isSorted = await send(operations.sortTypes, { ids: ids.join(',') })
    if (!isSorted) types.value = before
  }

  const toSave = () => ({
    ...workspaceIds(),
    title: fields.title,
    relate_man: fields.relate_man,
    relate_phone: fields.relate_phone,
    work_type: types.value.map(({ isNew, ...type }) => (isNew ? { ...type, id: undefined } : type)),
    id,
  })

  return { ...form, fields, types, mayDelete, hasUses, remove, saveType, removeType, sortTypes, toSave }
}
