import type { RoleCode } from '../../src/service/types/member'
import type { CompanySide } from './access'
import type { Database } from './database'
import type { Call } from './family'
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

export function isCompanyMember(db: Database, companyId: number, userId: number): boolean {
  return Boolean(
    db.get('select 1 from company_members where company_id = ? and user_id = ?', companyId, userId),
  )
}

/** The caller's role in a project department; without one, the highest in any of the company's. */
export function projectRoleOf({ db, user }: Call, { companyId }: CompanySide, projectId = 0): RoleCode {
  const found = db.get<{ role: RoleCode | null }>(
    `select min(m.role) as role from project_members m join projects p on p.id = m.project_id
     where m.user_id = ?1 and m.role > 0 and p.company_id = ?2 and ?3 in (0, p.id)`,
    user.id,
    companyId,
    projectId,
  )
  return found?.role ?? 0
}
