/*
 * Adds people to companies and project departments, takes them out again, and answers who holds
 * which role there. Leaving a company goes through leaveProject for each of its departments, and
 * each departure is passed on to the families that have a memberLeft. Of the roles above 0 a lower
 * number ranks higher, which is why the queries sort upwards or take the minimum.
 */
import type { RoleCode } from '../../src/service/types/member'
import type { CompanySide, Place } from './access'
import type { Database } from './database'
import type { Call, Departure } from './family'
import { nextId } from './ids'

export function joinCompany(db: Database, companyId: number, userId: number, role: RoleCode = 0): void {
  db.run(
    'insert into company_members (id, company_id, user_id, role) values (?, ?, ?, ?)',
    nextId(db, 'companyMember'),
    companyId,
    userId,
    role,
  )
}

export function joinProject(db: Database, projectId: number, userId: number, role: RoleCode = 0): void {
  db.run(
    'insert into project_members (id, project_id, user_id, role) values (?, ?, ?, ?)',
    nextId(db, 'projectMember'),
    projectId,
    userId,
    role,
  )
}

type LeaveCall = Pick<Call, 'service' | 'db'>

/** Somebody leaves a company with all its project departments. */
export function leaveCompany(call: LeaveCall, companyId: number, userId: number): void {
  // Read before anything is deleted, since the loop below removes the very rows this query finds.
  const projects = call.db.all<{ id: number }>(
    `select p.id from project_members m join projects p on p.id = m.project_id
     where p.company_id = ? and m.user_id = ?`,
    companyId,
    userId,
  )
  // Goes before the departments, so that whoRuns no longer finds him as head of the company while
  // their departures are dealt with.
  call.db.run('delete from company_members where company_id = ? and user_id = ?', companyId, userId)
  for (const { id } of projects) leaveProject(call, companyId, id, userId)
  seeTo(call, { company_id: companyId, project_id: 0 }, userId)
}

/**
 * Deletes first and tells the families afterwards, so they find him gone. They are told even if he
 * was no member.
 */
export function leaveProject(call: LeaveCall, companyId: number, projectId: number, userId: number): void {
  call.db.run('delete from project_members where project_id = ? and user_id = ?', projectId, userId)
  seeTo(call, { company_id: companyId, project_id: projectId }, userId)
}

/** Each area knows what waited for him there. */
function seeTo({ db, service }: LeaveCall, place: Place, userId: number): void {
  // The user must still be stored: leaving ends memberships, not the account.
  const user = db.get<Departure['user']>('select id, username from users where id = ?', userId)!
  for (const { memberLeft } of service.families) memberLeft?.(db, { ...place, user })
}

/** Who runs a project department, or the company: what has nobody else falls to him. */
export function whoRuns(db: Database, { company_id, project_id }: Place): number {
  // With the roles 2, 1 and 0 in a department, the one with 1 is taken; among equals, whoever
  // joined first. Without any the head of the company follows, and 0 means nobody.
  const leader = db.get<{ user_id: number }>(
    'select user_id from project_members where project_id = ? and role > 0 order by role, id limit 1',
    project_id,
  )
  const head = 'select user_id from company_members where company_id = ? and role = 1'
  return (leader ?? db.get<{ user_id: number }>(head, company_id))?.user_id ?? 0
}

/** Somebody's role in a company; undefined when he doesn't belong to it. */
export const roleIn = (db: Database, companyId: number, userId: number): RoleCode | undefined =>
  db.get<{ role: RoleCode }>(
    'select role from company_members where company_id = ? and user_id = ?',
    companyId,
    userId,
  )?.role

/**
 * Compares with undefined because 0 is a role too, that of a plain member.
 */
export const isCompanyMember = (db: Database, companyId: number, userId: number): boolean =>
  roleIn(db, companyId, userId) !== undefined

/** The caller's role in a project department; without one, the highest in any of the company's. */
export function projectRoleOf({ db, user }: Call, { companyId }: CompanySide, projectId = 0): RoleCode {
  // A projectId of 0 matches every department of the company. With 2 in one and 1 in another the
  // result is 1; where no row matches, min() gives null, which becomes 0.
  const found = db.get<{ role: RoleCode | null }>(
    `select min(m.role) as role from project_members m join projects p on p.id = m.project_id
     where m.user_id = ?1 and m.role > 0 and p.company_id = ?2 and ?3 in (0, p.id)`,
    user.id,
    companyId,
    projectId,
  )
  return found?.role ?? 0
}
