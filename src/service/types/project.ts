import type { Id } from '../reply'
import type { UserId } from './personIds'

/** A project department as its own page shows it. */
export interface ProjectRecord {
  project_id: Id
  company_id: Id
  project_name: string
  /** The name of its construction project. */
  project_department_name: string
  logo: string
  /** The company's super administrator. */
  c_admin_name: string
  /** The project department's. */
  super_admin_id: UserId
  super_admin_name: string
  super_admin_info: ProjectAdmin | null
  admin_info: ProjectAdmin[]
  /** 1 when the caller belongs to it. */
  is_in: 0 | 1
}

export interface ProjectAdmin {
  user_id: UserId
  username: string
  avatar: string
}

/** A row of a company's project departments. */
export interface CompanyProjectRow {
  id: Id
  project_name: string
  logo: string
}

/** A project department as the company administers its team. */
export interface CompanyTeam {
  project_id: Id
  project_name: string
  logo: string
  /** The name of its super administrator. */
  supper_admin_name: string
}

export interface CreatedProject {
  id: Id
  project_id: Id
  project_name: string
  logo: string
  /** 1 when the creator belongs to the new project department. */
  is_in: 0 | 1
}
