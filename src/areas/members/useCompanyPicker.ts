import { currentProjectId } from '@/app/session/workspace'
import { $api } from '@/service/api'
import { succeeded } from '@/service/reply'
import type { InWorkspace } from '@/service/types/place'
import { toMemberRow, type MemberRow } from './memberRow'
import { rolesSeenFrom } from './roles'
import { useMemberPicker } from './useMemberPicker'

type Ids<Key extends 'id' | 'user_id'> = NonNullable<MemberRow[Key]>[]

/**
 * Chooses among all members of the company, beginning with who is there already: his user ids, or with `id` his member
 * ids. Undefined means that they couldn't be found out; then nobody is offered.
 */
export function useCompanyPicker<Key extends 'id' | 'user_id'>(
  place: InWorkspace,
  idKey: Key,
  findPresent: () => Ids<Key> | undefined | Promise<Ids<Key> | undefined>,
) {
  let present: Ids<Key> | undefined
  return useMemberPicker<MemberRow, Key>({
    idKey,
    multiple: true,
    searchBy: 'confirm',
    async load(keyword) {
      present ??= await findPresent()
      const reply = present && (await $api.getCMember({ ...place, keyword, page: 1, pagesize: 1000 }))
      if (!reply || !succeeded(reply)) return undefined
      const roles = currentProjectId() ? rolesSeenFrom.project : rolesSeenFrom.company
      return reply.data.data.map((member) => toMemberRow(member, member.department_list, roles))
    },
    firstTicks: () => present ?? [],
  })
}

export const userIdsOf = (members: MemberRow[]) => members.map(({ user_id }) => user_id).join(',')
