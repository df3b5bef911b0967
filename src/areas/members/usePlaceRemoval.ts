import { newerState, sameId, type Id, type Reply, type WholeList } from '@/service/reply'
import type { FromState } from '@/service/operations/operation'
import { useAnswer } from '@/service/useAnswer'

/** A department or a group with the state of it that its editor has seen. */
interface Row {
  id?: Id
  group_id?: Id
  updatetime: number
}

/**
 * Deletes a department or a group, but not with members who have come since its editor was opened: then the user is told,
 * and may do it all the same.
 */
export function usePlaceRemoval(
  id: Id,
  list: () => Promise<Reply<WholeList<Row>>>,
  remove: (from: FromState) => Promise<Reply>,
) {
  const stored = useAnswer(list)
  const isOurs = (row: Row) => sameId(row.id ?? row.group_id, id)

  return async (sent: object) => {
    const { updatetime } = stored.answer.value?.data.find(isOurs) ?? {}
    const reply = await remove({ updatetime, ...sent })
    if (newerState(reply)) await stored.load()
    return reply
  }
}
