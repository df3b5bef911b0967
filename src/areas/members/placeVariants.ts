import { goPage } from '@/app/navigation/goPage'
import { currentCompanyId, workspaceIds } from '@/app/session/workspace'
import { allPages } from '@/service/allPages'
import { $api } from '@/service/api'
import { succeeded, type Id } from '@/service/reply'
import type { MemberRecord, ProjectMemberRecord } from '@/service/types/member'
import { placeToFill, presentMembers, presentUsers } from './handovers'
import { toPersonRow, type PersonRow } from './personRow'
import { rolesSeenFrom } from './roles'

/** Somebody in a department or a group, with the ids that other pages know him by. */
export interface PlaceMember extends PersonRow {
  member: MemberRecord
}

/** What the sheet on a department or a group shows and offers, by where it is opened. */
export interface PlaceVariant {
  /** Its members; undefined when the service refused them. */
  members: (id: Id) => Promise<PlaceMember[] | undefined>
  /** Who may add members and change it; without it nobody here. */
  mayManage?: () => Promise<boolean>
  add?: (id: Id, members: PlaceMember[]) => void
  edit?: (id: Id, name: string) => void
}

async function departmentMembers(department_id: Id) {
  const reply = await $api.getDepartmentDetail({ company_id: currentCompanyId(), department_id })
  if (!succeeded(reply)) return undefined
  return reply.data.map((member) => ({
    ...toPersonRow(member, member.member_id, member.department_list, rolesSeenFrom.company, '、'),
    member,
  }))
}

async function groupMembers(group_id: Id) {
  const reply = await allPages((page) => $api.getGroupDetail({ ...workspaceIds(), group_id, ...page }))
  if (!succeeded(reply)) return undefined
  return reply.data.data.map((member: ProjectMemberRecord) => {
    const groups = member.group_list.map(({ name }) => name)
    return { ...toPersonRow(member, member.project_member_id, groups, rolesSeenFrom.project, '、'), member }
  })
}

export const placeVariants = {
  /** A department in the company's address book. */
  department: {
    members: departmentMembers,
    async mayManage() {
      const reply = await $api.getMemberUse(workspaceIds())
      return succeeded(reply) && Number(reply.data.c_identity) > 0
    },
    add(gid, members) {
      presentUsers.give(members.map(({ member }) => member.user_id))
      goPage('pages/manage/enterprise/project_administration/add_project_person', { gid })
    },
    edit: (id, department) => goPage('pages/bloc/addressBook/addDepartment/index', { department, id }),
  },
  /** A group in the team of a project department. The service knows who may change it. */
  group: {
    members: groupMembers,
    mayManage: async () => true,
    add(gid, members) {
      presentMembers.give(members.map(({ member }) => member.member_id))
      placeToFill.give(gid)
      goPage('pages/project/projectTeam/enterprise_address_book/addMembers/index', { gid })
    },
    edit: (id, group) => goPage('pages/manage/project/mail_list/operate_department', { group, id }),
  },
  /** A department as a project department sees it. */
  book: { members: departmentMembers },
} satisfies Record<string, PlaceVariant>
