import { currentProjectId } from '@/app/session/workspace'
import { allPages } from '@/service/allPages'
import { $api } from '@/service/api'
import { succeeded } from '@/service/reply'
import type { InWorkspace } from '@/service/types/place'
import { toMemberRow, type MemberRow } from './memberRow'
import { rolesSeenFrom } from './roles'
import { useMemberPicker } from './useMemberPicker'

type Ids<Key extends 'id' | 'user_id'> = NonNullable<MemberRow[Key]>[]

/**
 * Chooses among all members of the company, to bring them where some are already: their user ids, or with `id` their
 * member ids. Those stay ticked. Undefined means that they couldn't be found out; then nobody is offered.
 */
export function useCompanyPicker<Key extends 'id' | 'user_id'>(
  place: InWorkspace,
  idKey: Key,
  findPresent: () => Ids<Key> | undefined | Promise<Ids<Key> | undefined>,
) {
  let present: Ids<Key> | undefined
  let locked = new Set<string>()
  return useMemberPicker<MemberRow, Key>({
    idKey,
    multiple: true,
    searchBy: 'confirm',
    async load(keyword) {
      present ??= await findPresent()
      locked = new Set(present?.map(String))
      const reply = present && (await allPages((page) => $api.getCMember({ ...place, keyword, ...page })))
      if (!reply || !succeeded(reply)) return undefined
      const roles = currentProjectId() ? rolesSeenFrom.project : rolesSeenFrom.company
      return reply.data.data.map((member) => toMemberRow(member, member.department_list, roles))
    },
    firstTicks: () => present ?? [],
    isLocked: (member) => locked.has(String(member[idKey])),
  })
}

export const userIdsOf = (members: MemberRow[]) => members.map(({ user_id }) => user_id).join(',')
