import type { Question } from '@/components/dialogs/confirmed'
import type { PageRoute } from '@/app/navigation/pageTable'
import { currentProjectId } from '@/app/session/workspace'
import { managesMember, managesTeammate } from '@/service/memberRights'
import type { MemberCard, ProjectMemberCard } from '@/service/types/member'
import type { MemberIdentity } from '@/service/types/session'
import { rolesSeenFrom, type RoleNames } from './roles'

/** A card as the company or a project department gives it. */
export type AnyMemberCard = MemberCard & Partial<ProjectMemberCard>

/** What a member's card shows and offers, by where it is opened. */
export interface CardVariant {
  roles: RoleNames
  placesTitle: '部门' | '分组'
  places: (card: AnyMemberCard) => string[]
  /** The heading over his project departments; without one they aren't shown. */
  projectsTitle?: string
  /** What is asked before he is taken out of one. */
  removal?: Pick<Question, 'title' | 'confirmText'>
  /** Who may change his rights and his place; without it nobody here. */
  manages?: typeof managesMember
  /** Whoever has no role here has a shorter card. */
  isPlain?: (card: AnyMemberCard) => boolean
  /** Where his rights are set. */
  rightsPage?: PageRoute
  /** What leaves the card open beneath it. */
  staysUnder?: 'rights' | 'editor'
  /** Who may take a project department's super administrator out of it, too. */
  removesLeaders?: (viewer: MemberIdentity) => boolean
}

const departments = ({ department_list }: AnyMemberCard) => department_list.map(({ name }) => name)
const groups = ({ group_list }: AnyMemberCard) => group_list.map(({ name }) => name)

export const cardVariants = {
  /** In the company's address book, and read-only in the search. */
  company: {
    roles: rolesSeenFrom.company,
    placesTitle: '部门',
    places: (card) => (currentProjectId() ? groups(card) : departments(card)),
    projectsTitle: '已加入团队',
    manages: managesMember,
    rightsPage: 'pages/manage/enterprise/member_permissions_detail/index',
    staysUnder: 'rights',
  },
  /** Where the company's administrators keep its members in order. The service knows whom they may change. */
  administration: {
    roles: rolesSeenFrom.management,
    placesTitle: '部门',
    places: departments,
    projectsTitle: '已加入团队',
    removal: { title: '是否移除该成员', confirmText: '移除' },
    manages: () => true,
    isPlain: ({ c_identity, p_identity }) => !Number(c_identity) && Number(p_identity) !== 1,
    rightsPage: 'pages/manage/enterprise/member_permissions_detail/index',
    staysUnder: 'editor',
    removesLeaders: ({ c_identity }) => Number(c_identity) === 1,
  },
  /** In the team of a project department. */
  team: {
    roles: rolesSeenFrom.project,
    placesTitle: '部门',
    places: groups,
    manages: managesTeammate,
    rightsPage: 'pages/bloc/addressBook/memberPermissions/index',
  },
  /** In the company's address book as a project department sees it. */
  book: {
    roles: rolesSeenFrom.project,
    placesTitle: '分组',
    places: (card) => (card.department_list.length ? departments(card) : groups(card)),
    projectsTitle: '已加入的项目部',
  },
} satisfies Record<string, CardVariant>
