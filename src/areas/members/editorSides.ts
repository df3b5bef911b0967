import { goPage } from '@/app/navigation/goPage'
import type { PageRoute } from '@/app/navigation/pageTable'
import { currentCompanyId, workspaceIds } from '@/app/session/workspace'
import type { QueryValues } from '@/platform/pageQuery'
import { $api } from '@/service/api'
import type { Id, Reply } from '@/service/reply'
import type { MemberId, ProjectMemberId } from '@/service/types/personIds'
import type { AnyMemberCard } from './cardVariants'
import { idsOf, placesChange, type Place } from './placeRows'
import { rolesSeenFrom, type RoleNames } from './roles'

/** What may still be changed on a member's page before it is saved. */
interface Draft {
  job: string
  places: Place[]
}

/** A member as he is edited: in the company with its departments, or in a project department with its groups. */
export interface EditorSide {
  placesTitle: '部门' | '分组'
  roles: RoleNames
  load: () => Promise<Reply<AnyMemberCard>>
  placesOf: (card: AnyMemberCard) => Place[]
  /** Saves what differs from the card. */
  save: (draft: Draft & { card: AnyMemberCard }) => Promise<Reply>
  remove: (sent: object) => Promise<Reply>
  /** The page that ticks his places and saves them. */
  placesPage: (card: AnyMemberCard) => [PageRoute, QueryValues]
  editJob: (card: AnyMemberCard) => void
  rightsPage: PageRoute
}

const JOB = 'pages/bloc/addressBook/editors/edit_post'
const PLACES = 'pages/bloc/addressBook/editors/edit_project'

export function companyMember(member_id: MemberId): EditorSide {
  const member = { company_id: currentCompanyId(), member_id }
  return {
    placesTitle: '部门',
    roles: rolesSeenFrom.company,
    load: () => $api.getMemberInfo(member),
    placesOf: ({ department_list }) => department_list,
    save: ({ places, card, ...draft }) =>
      $api.editCompanyMemberInfo({
        ...member,
        ...draft,
        before: card.job,
        department_id: idsOf(places),
        ...placesChange(card.department_list, places),
      }),
    remove: (sent) => $api.delCompanyMember({ ...member, ...sent }),
    placesPage: ({ department_list }) => [
      PLACES,
      { department: department_list.map(({ id }) => id), member_id },
    ],
    editJob: ({ job }) => goPage(JOB, { job, member_id }),
    rightsPage: 'pages/manage/enterprise/member_permissions_detail/index',
  }
}

/** `groupsPage` is another page than the usual one to choose his groups. */
export function teammate(
  project_member_id: ProjectMemberId,
  groupsPage = (groups: Id[], member: { member_id: Id; job: string }): [PageRoute, QueryValues] => [
    PLACES,
    { department: groups, ...member, type: 1 },
  ],
): EditorSide {
  const member = { ...workspaceIds(), project_member_id }
  const placesOf = ({ group_list }: AnyMemberCard) =>
    group_list.map(({ group_id, name }) => ({ id: group_id, name }))
  const groupsOf = (card: AnyMemberCard) => placesOf(card).map(({ id }) => id)
  // These pages know him by his id in the project department.
  const passedOn = ({ job }: AnyMemberCard) => ({ member_id: project_member_id, job })
  return {
    placesTitle: '分组',
    roles: rolesSeenFrom.project,
    load: () => $api.getProjectMemberInfo(member),
    placesOf,
    save: ({ places, card, ...draft }) =>
      $api.editProjectMember({
        ...member,
        ...draft,
        before: card.job,
        group_ids: idsOf(places),
        ...placesChange(placesOf(card), places),
      }),
    remove: (sent) => $api.removeProjectMember({ ...member, ...sent }),
    placesPage: (card) => groupsPage(groupsOf(card), passedOn(card)),
    editJob: (card) => goPage(JOB, { department: groupsOf(card), ...passedOn(card), type: 1 }),
    rightsPage: 'pages/bloc/addressBook/memberPermissions/index',
  }
}
