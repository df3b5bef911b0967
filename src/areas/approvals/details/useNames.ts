import { reactive, watch } from 'vue'
import { allPages } from '@/service/allPages'
import { $api } from '@/service/api'
import { sameId, succeeded, type Id } from '@/service/reply'
import type { ApprovalControl } from '@/service/types/approvalControl'
import { scopeMembers } from '../scopeMembers'
import { store } from '@/app/session/store'

interface Named {
  id: Id
  name: string
}

/** Of the members and departments that controls hold by their ids. */
export type KnownNames = Record<'member' | 'section', Named[]>

const ask = {
  member: () => scopeMembers(),
  async section() {
    const reply = await allPages((page) => $api.departmentList({ company_id: store.company_id, ...page }))
    return succeeded(reply) ? reply.data.data : undefined
  },
}

/**
 * Asks for the names that an application needs and hasn't brought, as soon as it has come; those that got lost again with
 * the next answer about it.
 */
export function useNames(controls: () => ApprovalControl[]) {
  const names = reactive<KnownNames>({ member: [], section: [] })
  watch(
    controls,
    (present) => {
      const types = new Set(present.flatMap(typesIn))
      for (const kind of ['member', 'section'] as const) {
        if (types.has(kind) && !names[kind].length) find(kind)
      }
    },
    { immediate: true },
  )

  async function find(kind: keyof KnownNames) {
    names[kind] = (await ask[kind]()) ?? names[kind]
  }
  return names
}

const typesIn = ({ type, names, content }: ApprovalControl): string[] => [
  names ? '' : type,
  ...content.flatMap(({ childs = [] }) => childs.flatMap(typesIn)),
]

export const namesOf = (known: Named[], ids: unknown): string =>
  Array.isArray(ids)
    ? known
        .filter(({ id }) => ids.some((chosen) => sameId(chosen, id)))
        .map(({ name }) => name)
        .join()
    : ''
