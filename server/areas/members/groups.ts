/*
 * Answers the calls about the groups within a project team. Reading asks teamOf whether the caller
 * may see the team, while every change goes through ledTeamOf, which wants an administrator of the
 * company or the project. The lists of people come from listProjectMembers, to which this code
 * only adds a condition. Adding people to a group may first bring them into the team, and a
 * repeated call has to tell those newcomers from earlier teammates.
 */
import type { ProjectGroupRecord } from '../../../src/service/types/member'
import type { InProject } from '../../../src/service/types/place'
import { stateColumn, letIn } from '../../core/changes'
import type { Call, Family } from '../../core/family'
import { paged } from '../../core/paging'
import { leftOut, remainingMembers } from '../../core/people'
import { done } from '../../core/reply'
import { ledTeamOf, teamOf } from './memberAccess'
import { byName, listProjectMembers } from './memberRows'
import { deletePlace, namePlace } from './naming'
import { isTeammate, joinTeam, putInGroups, takeFromTeam } from './placing'

/**
 * Here t is the project_members row of listProjectMembers, which binds company and project as ?1
 * and ?2.
 */
const inGroup =
  'exists (select 1 from project_group_members where project_member_id = t.id and group_id = ?3)'
const inNone = `${byName} and not exists (select 1 from project_group_members where project_member_id = t.id)`

/** The groups into which a project department sorts its team. */
export const groupsFamily: Family = {
  tables: `
    create table if not exists project_groups (
      id integer primary key,
      project_id integer not null references projects on delete cascade,
      name text not null,
      unique (project_id, name)
    );

    create table if not exists project_group_members (
      group_id integer not null references project_groups on delete cascade,
      project_member_id integer not null references project_members on delete cascade,
      primary key (group_id, project_member_id)
    ) without rowid;
    create index if not exists groups_of_project_member on project_group_members (project_member_id);
  `,

  operations: {
    getProjectGroup: (call) =>
      paged<ProjectGroupRecord>(call.db, call.params, {
        columns: `id as group_id, name, ${stateColumn('g.id')}, (select count(*) from project_group_members where group_id = g.id) as num`,
        from: 'project_groups g where project_id = ? and instr(name, ?)',
        order: 'id',
        values: [teamOf(call).projectId, call.params.text('keyword').trim()],
      }),

    // The list is bound to the project's own members, so a group id from elsewhere can't bring in
    // other people.
    getGroupDetail: (call) => listProjectMembers(call, teamOf(call), inGroup, call.params.id('group_id')),

    getNoGroupMember: (call) => {
      const page = listProjectMembers(call, teamOf(call), inNone, '')
      // The id of each row becomes that of the membership in the project, not of the user.
      return { ...page, data: page.data.map((member) => ({ ...member, id: member.project_member_id })) }
    },

    createProjectGroup: (call) => namePlace(call, groupsOf(call), call.params.id('group_id')),
    delProjectGroup: (call) => deletePlace(call, groupsOf(call), call.params.id('group_id')),

    /** People from the rest of the company join the project department with it. */
    addGroupMember: (call) => {
      const { db, params } = call
      const team = ledTeamOf(call)
      const chosen = params.ids('user_ids')
      const members = remainingMembers(db, team.companyId, chosen)
      const groupId = params.id('group_id')
      // Whom the lost attempt brought into the team. They are teammates by now, so isTeammate
      // alone would no longer count them as joined.
      const before = call.lostSave?.people.joined ?? []
      // Has to be worked out before letIn, whose add makes teammates of them.
      const joined = members.filter((id) => before.includes(id) || !isTeammate(db, team, id))
      // Shared by the check and the deletion, so both bind group, project and user in this order.
      const place = `from project_group_members where group_id = ? and project_member_id =
        (select id from project_members where project_id = ? and user_id = ?)`
      const added = letIn(call, members, {
        has: (id) => Boolean(db.get(`select 1 ${place}`, groupId, team.projectId, id)),
        add: (id) => putInGroups(call, team.projectId, joinTeam(db, team, id), [groupId]),
        remove(id) {
          db.run(`delete ${place}`, groupId, team.projectId, id)
          // Whoever was in the team before the lost attempt loses only the group.
          if (before.includes(id)) takeFromTeam(call, team, id)
        },
      })
      return done(`添加成功${leftOut(db, team.companyId, chosen, members)}`, { ...added, joined })
    },
  },
}

/** Those that the caller may change. */
function groupsOf(call: Call<keyof InProject>) {
  // Refuses anybody who administers neither the company nor the project, before a group is named
  // or deleted.
  const { projectId: ownerId } = ledTeamOf(call)
  return { table: 'project_groups', owner: 'project_id', ownerId, word: '分组' } as const
}
