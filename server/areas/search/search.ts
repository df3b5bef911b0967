/*
 * Answers a search by running one keyword through up to five searches and returning their pages
 * under the names of their lists. The searches share one signature, so the table alone decides
 * which exist and which number selects each. Contacts are handled here, because their source and
 * the id of a hit depend on whether the caller is in a project department or on the company side.
 */
import type { Id } from '../../../src/service/reply'
import type { MemberRecord } from '../../../src/service/types/member'
import type { ContactHit, SearchResult } from '../../../src/service/types/search'
import { workspaceOf, type Workspace } from '../../core/access'
import type { Family } from '../../core/family'
import { pageOf, type Paged } from '../../core/paging'
import { isAllowed } from '../../core/reply'
import { searchDrive } from '../drive/search'
import { requireAddressBook } from '../members/memberAccess'
import { searchCompanyMembers, searchProjectMembers } from '../members/memberRows'
import { searchNotices } from '../messages/notices/read'
import { placeNames } from './placeNames'
import { searchLibraries, searchProjectBooks, type SearchCall } from './searchRecords'

type Search<Hit> = (call: SearchCall, at: Workspace, keyword: string) => Paged<Hit>

/** In the order of the app's tabs, which send their number from 1. */
const searches: [keyof SearchResult, Search<unknown>][] = [
  ['getProjectMessageList', searchNotices],
  ['lxr_list', contacts],
  ['form_list_1', searchLibraries],
  ['form_list_2', searchProjectBooks],
  ['dish_list', searchDrive],
]

/** One text searched in everything that the company or the project department keeps. */
export const searchFamily: Family = {
  operations: {
    searchAllDate: (call) => {
      const at = workspaceOf(call)
      const type = call.params.number('type')
      const keyword = call.params.text('keywords').trim()
      // Type 0 runs them all; type 2 matches index 1 and returns lxr_list alone. A number outside
      // the table gives an empty object.
      return Object.fromEntries(
        searches
          .filter((_, index) => type === 0 || type === index + 1)
          .map(([list, search]) => [list, search(call, at, keyword)]),
      )
    },
  },
}

function contacts(call: SearchCall, at: Workspace, keyword: string): Paged<ContactHit> {
  // The names are those of the caller's current place, so they are looked up once and shared by
  // the hits.
  const names = placeNames(call.db, at.companyId, at.projectId)
  const hitOf = (id: Id, { username, avatar, mobile }: MemberRecord): ContactHit => ({
    id,
    username,
    avatar,
    mobile,
    ...names,
  })
  // Inside a project department its own members are searched, without asking for the address book,
  // and a hit carries project_member_id instead of member_id.
  if (at.projectId) {
    const page = searchProjectMembers(call, at, keyword)
    return { ...page, data: page.data.map((member) => hitOf(member.project_member_id, member)) }
  }
  // A refusal here would also cost the caller the other lists, so it becomes an empty page.
  if (!isAllowed(() => requireAddressBook(call))) return pageOf([], call.params)
  const page = searchCompanyMembers(call, at, keyword)
  return { ...page, data: page.data.map((member) => hitOf(member.member_id, member)) }
}
