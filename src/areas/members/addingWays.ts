import { goPage } from '@/app/navigation/goPage'
import type { PageRoute } from '@/app/navigation/pageTable'
import { currentProjectId, workspaceIds } from '@/app/session/workspace'
import { $api } from '@/service/api'
import { sameId, type Id, type Reply } from '@/service/reply'
import type { AddedMember, FoundPerson, FoundUser, NewMember } from '@/service/types/member'

/** What can be done with somebody who is in the company already. */
interface KnownPerson {
  note: string
  edit?: () => void
  /** Puts him into the project department, too. */
  add?: () => Promise<Reply>
}

/** How a page adds people by their numbers. The project department is read at each use. */
export interface AddingWay {
  /** Where he can be chosen instead, among people who are known. */
  lists?: { text: string; open: () => void }[]
  searchType: () => 1 | 2
  /** For a number that is known here; without an answer his data are asked for. */
  know: (found: FoundUser, person: FoundPerson) => KnownPerson | undefined
  placesTitle: () => '部门' | '分组'
  add: (member: Pick<NewMember, 'mobile' | 'username' | 'job'>, places: string) => Promise<Reply<AddedMember>>
  /** Offered afterwards. */
  rightsPage?: PageRoute
}

const inProject = () => Boolean(currentProjectId())
const isYes = (flag: 0 | 1) => Number(flag) === 1
const editMember = (member_id: Id) => goPage('pages/bloc/addressBook/editors/index', { id: member_id })
const fromCompany = (query: { id: Id } | { gid: Id }, text = '从通讯录中选择') => ({
  text,
  open: () => goPage('pages/manage/project/select_member/index', query),
})

/** From the address book. */
export const toAddressBook = (id?: Id): AddingWay => ({
  lists: id ? [fromCompany({ id })] : [],
  searchType: () => (inProject() ? 2 : 1),
  know: ({ is_company }, { member_id }) =>
    isYes(is_company) ? { note: '该成员已在项目通讯录中', edit: () => editMember(member_id) } : undefined,
  placesTitle: () => (inProject() ? '分组' : '部门'),
  add: (member, places) =>
    $api.addCompanyMember({
      ...workspaceIds(),
      ...member,
      ...(inProject() ? { type: 1, group_id: places } : { type: 0, department_id: places }),
    }),
  rightsPage: 'pages/manage/enterprise/member_permissions_detail/index',
})

/** From the administration, which also brings people of the company into the project department. */
export const toPlaceOfWork = (offersCompany: boolean): AddingWay => ({
  lists: offersCompany ? [fromCompany({ id: currentProjectId() })] : [],
  searchType: () => 2,
  know({ is_company, is_project }, { member_id, project_list }) {
    const { project_member_id } =
      project_list.find(({ project_id }) => sameId(project_id, currentProjectId())) ?? {}
    if (isYes(is_project) && project_member_id) {
      const query = { id: project_member_id, type: 1 }
      return {
        note: '该成员已在项目通讯录中',
        edit: () => goPage('pages/bloc/addressBook/editors/index', query),
      }
    }
    if (!isYes(is_company)) return undefined
    const member_ids = String(member_id)
    return {
      note: '该成员已在企业通讯录中',
      ...(inProject()
        ? { add: () => $api.addProjectMember({ ...workspaceIds(), member_ids }) }
        : { edit: () => editMember(member_id) }),
    }
  },
  placesTitle: () => (inProject() ? '分组' : '部门'),
  add: (member, group_id) =>
    $api.addCompanyMember({ ...workspaceIds(), ...member, type: inProject() ? 1 : 0, group_id }),
  rightsPage: 'pages/bloc/addressBook/memberPermissions/index',
})

/** Into one group of the project department, and into the others that are chosen. */
export const toGroup = (gid: Id): AddingWay => ({
  lists: [
    fromCompany({ gid }, '从企业通讯录中选择'),
    {
      text: '从项目部团队中选择',
      open: () =>
        goPage('pages/project/projectTeam/enterprise_address_book/add-department/index', { id: gid }),
    },
  ],
  searchType: () => 1,
  know: ({ is_company }, { member_id }) =>
    isYes(is_company) ? { note: '该成员已在企业通讯录中', edit: () => editMember(member_id) } : undefined,
  placesTitle: () => '部门',
  add: (member, places) =>
    $api.addCompanyMember({
      ...workspaceIds(),
      ...member,
      type: 1,
      group_id: [gid, places].filter(Boolean).join(','),
    }),
})
