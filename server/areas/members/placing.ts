import { noteChange } from '../../core/changes'
import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { isCompanyMember, joinProject, leaveProject } from '../../core/memberships'
import { refuse } from '../../core/reply'
import type { Team } from './memberRows'

// Puts people where they work. Where they are already doesn't matter: pickers send present members again. Whoever comes is
// a change of the department or group, which nobody then deletes without having seen him.

/** Of members who were chosen together, those who haven't left meanwhile; the message ends with what is missing. */
export function chosenMembers({ db, params }: Call<'member_ids'>, companyId: number) {
  const chosen = params.ids('member_ids')
  const members = db.all<{ id: number; user_id: number }>(
    'select id, user_id from company_members where company_id = ? and id in (select value from json_each(?))',
    companyId,
    JSON.stringify(chosen),
  )
  if (chosen.length && !members.length) refuse('所选人员已不在企业中，请重新选择')
  return { members, missing: members.length < chosen.length ? '，已离开的人员未包含在内' : '' }
}

export function putInDepartments(call: Call, companyId: number, memberId: number, ids: number[]): void {
  const { db } = call
  if (!db.get('select 1 from company_members where id = ? and company_id = ?', memberId, companyId)) {
    refuse('所选人员不是企业成员')
  }
  for (const id of ids) {
    if (!db.get('select 1 from departments where id = ? and company_id = ?', id, companyId)) {
      refuse('该部门已不存在')
    }
    const isNew = db.run(
      'insert or ignore into department_members (department_id, member_id) values (?, ?)',
      id,
      memberId,
    )
    if (isNew) noteChange(call, id)
  }
}

export const isTeammate = (db: Database, { projectId }: Team, userId: number): boolean =>
  Boolean(db.get('select 1 from project_members where project_id = ? and user_id = ?', projectId, userId))

/** Gives the membership in the project department, an old or a new one. */
export function joinTeam(db: Database, { companyId, projectId }: Team, userId: number): number {
  if (!isCompanyMember(db, companyId, userId)) refuse('所选人员不是企业成员')
  const find = () =>
    db.get<{ id: number }>(
      'select id from project_members where project_id = ? and user_id = ?',
      projectId,
      userId,
    )
  if (!find()) joinProject(db, projectId, userId)
  return find()!.id
}

/** Takes back whom a first try has let in whose answer got lost. Whoever has been given a role since stays. */
export function takeFromTeam(call: Call, { companyId, projectId }: Team, userId: number): void {
  const isOrdinary = call.db.get(
    'select 1 from project_members where project_id = ? and user_id = ? and role = 0',
    projectId,
    userId,
  )
  if (isOrdinary) leaveProject(call, companyId, projectId, userId)
}

export function putInGroups(call: Call, projectId: number, projectMemberId: number, ids: number[]): void {
  const { db } = call
  for (const id of ids) {
    if (!db.get('select 1 from project_groups where id = ? and project_id = ?', id, projectId)) {
      refuse('该分组已不存在')
    }
    const isNew = db.run(
      'insert or ignore into project_group_members (group_id, project_member_id) values (?, ?)',
      id,
      projectMemberId,
    )
    if (isNew) noteChange(call, id)
  }
}
