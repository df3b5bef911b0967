import { ALL_COMPANY, ALL_PROJECT } from '../../../src/service/rights'
import type { ApplicationRights } from '../../../src/service/types/application'
import type { RoleCode } from '../../../src/service/types/member'
import { SUPER_ADMIN, type Workspace } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { refuse } from '../../core/reply'

export const DRIVE = 'qvbank'
const ADMINISTERS = 1

export interface Application {
  id: number
  /** 0 for what every company has. */
  company_id: number
  project_id: number
  side: 'company' | 'project'
  group_id: number
  title: string
  img: string
  menu_type: string
  dish_id: number
}

export const applicationColumns =
  'a.id, a.company_id, a.project_id, a.side, a.group_id, a.title, a.icon as img, a.menu_type, a.dish_id'

export const isDrive = ({ menu_type }: Pick<Application, 'menu_type'>) => menu_type === DRIVE

/** Somebody in a company, with the role in the project department that is asked about. */
export interface Person {
  userId: number
  companyRole: RoleCode
  projectRole: RoleCode
}

/** A member of the company, and of the project department when the place has one. */
export function personIn(
  db: Database,
  { companyId, projectId }: Pick<Workspace, 'companyId' | 'projectId'>,
  userId: number,
): Person {
  const found = db.get<{ companyRole: RoleCode; projectRole: RoleCode | null }>(
    `select c.role as companyRole, p.role as projectRole from company_members c
     left join project_members p on p.project_id = ? and p.user_id = c.user_id
     where c.company_id = ? and c.user_id = ?`,
    projectId,
    companyId,
    userId,
  )
  if (!found) return refuse('该成员已不在企业中')
  const { companyRole, projectRole } = found
  if (projectId && projectRole === null && companyRole !== SUPER_ADMIN) refuse('该成员已不在项目部中')
  return { userId, companyRole, projectRole: projectRole ?? 0 }
}

/** The roles as the app knows them, for the rules that both sides share. */
export const identityOf = ({ userId, companyRole, projectRole }: Person) => ({
  user_id: userId,
  c_identity: companyRole,
  p_identity: projectRole,
})

export const viewerAt = ({ user }: Call, at: Workspace) => identityOf({ ...at, userId: user.id })

/** Whose rights on the application are all there are, whatever is written down. */
export const holdsAll = ({ companyRole, projectRole }: Omit<Person, 'userId'>, side: Application['side']) =>
  companyRole === SUPER_ADMIN || (side === 'project' && projectRole === SUPER_ADMIN)

export function allRights(application: Pick<Application, 'side' | 'menu_type'>): ApplicationRights {
  if (isDrive(application)) return { auth: '', project_auth: '', build_auth: ADMINISTERS }
  const isProjects = application.side === 'project'
  return { auth: isProjects ? '' : ALL_COMPANY, project_auth: isProjects ? ALL_PROJECT : '', build_auth: 0 }
}

/** What somebody gets who is given an application: to look at it. */
export function firstRights(application: Pick<Application, 'side' | 'menu_type'>): ApplicationRights {
  if (isDrive(application)) return { auth: '', project_auth: '', build_auth: 3 }
  const isProjects = application.side === 'project'
  return { auth: isProjects ? '' : '0,1', project_auth: isProjects ? '2' : '', build_auth: 0 }
}
