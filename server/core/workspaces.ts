import type { Database } from './database'

export interface CompanyEntry {
  company_id: number
  name: string
  short_name: string
  logo: string
  super_admin_name: string
}

export interface ProjectEntry {
  project_id: number
  company_id: number
  project_name: string
  project_department_name: string
  logo: string
  super_admin_id: number
  super_admin_name: string
  /** 0 for the company's super administrator where he enters without belonging to it. */
  is_in?: 0 | 1
}

/** The companies that a user belongs to. */
export function companiesOf(db: Database, userId: number): CompanyEntry[] {
  return db.all<CompanyEntry>(
    `select c.id as company_id, c.name, c.short_name, c.logo_image as logo, coalesce(u.username, '') as super_admin_name
     from company_members m
     join companies c on c.id = m.company_id
     left join company_members s on s.company_id = c.id and s.role = 1
     left join users u on u.id = s.user_id
     where m.user_id = ? order by m.id`,
    userId,
  )
}

const projectColumns = `p.id as project_id, p.company_id, p.project_name, p.project_department_name, p.logo,
  coalesce(u.id, 0) as super_admin_id, coalesce(u.username, '') as super_admin_name`

/** All project departments of a company, as its address book lists them. */
export function teamsOf(db: Database, companyId: number, keyword: string) {
  return db.all<ProjectEntry & { member_count: number }>(
    `select ${projectColumns}, (select count(*) from project_members where project_id = p.id) as member_count
     from projects p
     left join project_members s on s.project_id = p.id and s.role = 1
     left join users u on u.id = s.user_id
     where p.company_id = ? and instr(lower(p.project_name), lower(?)) order by p.id`,
    companyId,
    keyword,
  )
}

/** The project departments that a user can enter: the own ones, and all of a company for its super administrator. */
export function projectsOf(db: Database, userId: number): ProjectEntry[] {
  return db.all<ProjectEntry>(
    `select ${projectColumns}, m.id is not null as is_in
     from company_members c
     join projects p on p.company_id = c.company_id
     left join project_members m on m.project_id = p.id and m.user_id = c.user_id
     left join project_members s on s.project_id = p.id and s.role = 1
     left join users u on u.id = s.user_id
     where c.user_id = ? and (m.id is not null or c.role = 1) order by p.id`,
    userId,
  )
}
