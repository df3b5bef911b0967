/*
 * Loads the usage records that belong to one register, adds up their amounts, and loads them again
 * when another order is chosen. The loader reads `filter` at each request, so `sortBy` must
 * replace it before it calls `reload`. `uses` and `total` are derived from the answer and follow
 * it by themselves.
 */
import { computed, ref } from 'vue'
import { readFields } from '../../forms/readFields'
import { workspaceIds } from '@/app/session/workspace'
import { $api } from '@/service/api'
import { plus } from '@/service/decimals'
import { succeeded } from '@/service/reply'
import type { ExtSelectEntry } from '@/service/types/formRecord'
import { useDetails } from '../detail/useDetails'
import type { Direction, RegisterKind } from './registerKind'

/** The usage records of a register with their sum, in the order that was chosen last. */
export function useRegisterUses(kind: RegisterKind, registerId: string) {
  const ofRegister: ExtSelectEntry = { field: 'ext1', type: 'in', val: registerId }
  const filter = ref<ExtSelectEntry[]>([{ field: 'updatetime', type: 'sort', val: 'desc' }, ofRegister])
  // A copy, since `sortBy` turns the directions over and the register kinds are shared constants.
  const directions = { ...kind.directions }
  const chosenOrder = ref('')

  const { details: answer, reload } = useDetails(async () => {
    const reply = await $api.getFormList({
      title: kind.useTitle,
      ...workspaceIds(),
      pagesize: 1000,
      ext_select: filter.value,
    })
    // The count goes back to the register's `ext6`, where `usesIn` finds it. It is not awaited, so
    // the list need not wait for it; a refused reply leaves the old count.
    if (succeeded(reply)) {
      $api.setRecord({
        form_data_id: registerId,
        field: 'ext6',
        value: reply.data.total,
        updatetime: undefined,
      })
    }
    return reply
  })

  const uses = computed(
    () => answer.value?.data.map((record) => ({ record, field: readFields(record.data_object) })) ?? [],
  )
  /** Undefined until they have come. */
  const total = computed(
    () => answer.value && plus(...uses.value.map(({ field }) => field(kind.amount.field))),
  )

  const turned = (direction?: Direction): Direction => (direction === 'desc' ? 'asc' : 'desc')

  // For machinery, which starts with date "asc" and change "desc", the first choice sorts by date
  // "desc" or by change "asc", and the second the other way round.
  function sortBy(order: string) {
    chosenOrder.value = order
    directions.date = turned(directions.date)
    directions.change = turned(directions.change)
    const sort: ExtSelectEntry =
      order === kind.orders[0]
        ? { field: 'ext5', type: 'sort', val: directions.date }
        : { field: 'updatetime', type: 'sort', val: directions.change }
    filter.value = [ofRegister, sort]
    return reload()
  }

  return { uses, total, chosenOrder, sortBy, reload }
}
