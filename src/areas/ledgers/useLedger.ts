import { ref } from 'vue'
import { workspaceIds } from '@/app/session/workspace'
import { useForm } from '@/components/page/useForm'
import { randomId } from '@/platform/randomId'
import { sameId } from '@/service/reply'
import { projectAllows } from '@/service/rights'
import type { WorkTypeRate } from '@/service/types/ledger'
import { useSave } from '@/service/useSave'
import type { LedgerKind } from './ledgerKind'
import type { TypeEntry } from './TypeSheet.vue'

/** A type that was added before its ledger exists has an id of the page's own, which is never sent. */
export type ListedType = WorkTypeRate & { isNew?: true }

/** A ledger that is being written. In an existing one types come, go and move at once; the rest waits for `save`. */
export function useLedger({ operations, idParam, saysSaved }: LedgerKind, id: string | undefined) {
  const mayDelete = ref(false)
  const hasUses = ref(false)
  /** The ledger with all that it holds, as the user has seen it: he deletes nothing else. */
  let seen: number | undefined

  const { fields, begin, refresh, ...form } = useForm({
    says: saysSaved ? undefined : '',
    blank: { title: '', relate_man: '', relate_phone: '', types: [] as ListedType[] },
    load: id && (() => operations.details({ ...workspaceIds(), id })),
    toFields({ title, relate_man, relate_phone, type_list: types, ...ledger }) {
      seen = ledger.whole_updatetime
      hasUses.value = ledger.group_log.length > 0
      mayDelete.value = projectAllows(ledger.project_auth, 'delete')
      return { title, relate_man, relate_phone, types }
    },
  })
  const readAgain = () => refresh()
  const { save: send } = useSave({ outdated: readAgain })
  const removal = useSave({ outdated: readAgain })

  const remove = (gone: () => void) =>
    removal.save(operations.remove, { id: id!, ...workspaceIds(), updatetime: seen }, () =>
      removal.leave(1500, gone),
    )

  const isOther = (one: ListedType) => (other: ListedType) => !sameId(other.id, one.id)

  /** Changes a type of the list, or adds one; false when that was refused. */
  async function saveType(entry: TypeEntry, type?: ListedType): Promise<boolean> {
    if (id && !type) {
      const isAdded = await send(
        operations.addType,
        { ...workspaceIds(), [idParam]: id, ...entry },
        readAgain,
      )
      // The answer may have got lost alone.
      if (!isAdded) void refresh()
      return isAdded
    }
    if (type)
      fields.types = fields.types.map((other) => (isOther(type)(other) ? other : { ...other, ...entry }))
    else fields.types.push({ ...entry, id: randomId(), can_del: 1, isNew: true })
    return true
  }

  /** What is stored at once is nothing that the user could lose by leaving. */
  function show(types: ListedType[]) {
    begin({ types })
    fields.types = types
  }

  let unwanted: ListedType | undefined
  function drop() {
    show(fields.types.filter(isOther(unwanted!)))
    return refresh()
  }
  // A colleague may have been quicker.
  const { save: takeOut } = useSave({ outdated: drop })

  async function removeType(type: ListedType) {
    unwanted = type
    await (type.isNew ? drop() : takeOut(operations.removeType, { ...workspaceIds(), id: type.id }, drop))
  }

  async function sortTypes(ids: string[]) {
    const before = fields.types
    show(ids.flatMap((sorted) => before.find((type) => sameId(type.id, sorted)) ?? []))
    if (!id || !operations.sortTypes) return
    if (!(await send(operations.sortTypes, { ids: ids.join(',') }, readAgain))) show(before)
  }

  const toSave = () => ({
    ...workspaceIds(),
    title: fields.title,
    relate_man: fields.relate_man,
    relate_phone: fields.relate_phone,
    work_type: fields.types.map(({ isNew, ...type }) => (isNew ? { ...type, id: undefined } : type)),
    id,
  })

  return { ...form, fields, mayDelete, hasUses, remove, saveType, removeType, sortTypes, toSave }
}
