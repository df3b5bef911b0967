import { managesMember, managesTeammate } from '../../../src/service/memberRights'
import type { ProjectMemberCard } from '../../../src/service/types/member'
import { projectOf, SUPER_ADMIN } from '../../core/access'
import { changedSet, requireShown, letIn } from '../../core/changes'
import type { Call, CallOf, Family } from '../../core/family'
import { leaveProject, projectRoleOf } from '../../core/memberships'
import { done, refuse } from '../../core/reply'
import { ledTeamOf, teamOf } from './memberAccess'
import { memberCard } from './memberCard'
import {
  groupsOf,
  projectMembers,
  searchProjectMembers,
  type ProjectMemberRow,
  type Team,
} from './memberRows'
import { chosenMembers, isTeammate, joinTeam, putInGroups, takeFromTeam } from './placing'

/** Who belongs to a project department. */
export const teamsFamily: Family = {
  operations: {
    getProjectMember: teamList,
    getProjectMemberList: teamList,

    getProjectMemberInfo: (call): ProjectMemberCard => {
      const at = teamOf(call)
      const { groups, ...member } = teammateOf(call, at)
      return { ...memberCard(call, at, member), id: member.project_member_id, group_list: groupsOf(groups) }
    },

    addProjectMember: (call) => {
      const team = ledTeamOf(call)
      const { members, missing } = chosenMembers(call, team.companyId)
      const added = letIn(
        call,
        members.map(({ user_id }) => user_id),
        {
          has: (userId) => isTeammate(call.db, team, userId),
          add: (userId) => joinTeam(call.db, team, userId),
          remove: (userId) => takeFromTeam(call, team, userId),
        },
      )
      return done(`添加成功${missing}`, added)
    },

    editProjectMember: (call) => {
      const { db, params, user } = call
      const at = projectOf(call)
      const member = teammateOf(call, at)
      const viewer = { user_id: user.id, c_identity: at.companyRole, p_identity: at.projectRole }
      const isLeader = at.companyRole === SUPER_ADMIN || at.projectRole > 0
      if (!managesTeammate(viewer, member) && !(isLeader && member.user_id === user.id)) {
        refuse('您暂无权限修改该成员')
      }
      const job = requireShown(
        call,
        `job in team of ${member.project_member_id}`,
        member.job,
        params.text('job').trim(),
      )
      const stored = groupsOf(member.groups).map(({ group_id }) => Number(group_id))
      const groups = changedSet(call, stored, params.ids('group_ids'))
      db.run('update project_members set job = ? where id = ?', job, member.project_member_id)
      for (const left of stored.filter((id) => !groups.includes(id))) {
        db.run(
          'delete from project_group_members where project_member_id = ? and group_id = ?',
          member.project_member_id,
          left,
        )
      }
      putInGroups(call, at.projectId, Number(member.project_member_id), groups)
      return done('保存成功')
    },

    /** Also for the company's administrators, who see a plain member's project departments on his card. */
    removeProjectMember: (call) => {
      const at = teamOf(call)
      const member = teammateOf(call, at)
      const viewer = {
        user_id: call.user.id,
        c_identity: at.companyRole,
        p_identity: projectRoleOf(call, at, at.projectId),
      }
      const fromCard = managesMember(viewer, member) && member.p_identity !== SUPER_ADMIN
      if (!managesTeammate(viewer, member) && !fromCard) refuse('您暂无权限移除该成员')
      leaveProject(call, at.companyId, at.projectId, Number(member.user_id))
      return done('移除成功')
    },
  },
}

function teamList(call: CallOf<'getProjectMemberList'>) {
  return searchProjectMembers(call, teamOf(call), call.params.text('keyword').trim())
}

function teammateOf(call: Call<'project_member_id'>, { companyId, projectId }: Team): ProjectMemberRow {
  const member = call.db.get<ProjectMemberRow>(
    `select ${projectMembers.columns} from ${projectMembers.from} and t.id = ?3`,
    companyId,
    projectId,
    call.params.id('project_member_id'),
  )
  return member ?? refuse('该成员已不在项目部中')
}
