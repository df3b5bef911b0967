import type { InWorkspace } from '../../../src/service/types/place'
import { companyOf, projectOf, workspaceOf, type Workspace } from '../../core/access'
import type { Call } from '../../core/family'
import { refuse } from '../../core/reply'
import { applicationColumns, type Application } from './held'

const NOT_ALLOWED = '您暂无权限管理该应用'

/** An application where it is at work: on the company side, or in one project department. */
export interface ApplicationPlace {
  application: Application
  at: Workspace
}

/** Whoever runs a company or a project department also runs its applications. */
export const runs = ({ companyRole, projectRole }: Workspace) => Boolean(companyRole || projectRole)

/** The application that the call names. The project department counts for those alone that belong to one. */
export function applicationOf(call: Call<keyof InWorkspace | 'menu_id'>): ApplicationPlace {
  const { companyId } = companyOf(call)
  const application =
    call.db.get<Application>(
      `select ${applicationColumns} from applications a where a.id = ? and a.company_id in (0, ?)`,
      call.params.id('menu_id'),
      companyId,
    ) ?? refuse('该应用不存在')
  const at = application.side === 'company' ? workspaceOf(call, 0) : projectOf(call)
  if (application.project_id && application.project_id !== at.projectId) refuse('该应用不存在')
  return { application, at }
}

/** The same for those who may change it, and who works in it. */
export function managedApplication(call: Call<keyof InWorkspace | 'menu_id'>): ApplicationPlace {
  const place = applicationOf(call)
  const { application, at } = place
  return runs(at) || administered(call, at).includes(application.id) ? place : refuse(NOT_ALLOWED)
}

/** The applications that the caller administers without running the place. */
export function administered({ db, user }: Call, { companyId, projectId }: Workspace): number[] {
  return db
    .all<{ id: number }>(
      `select application_id as id from application_members
       where company_id = ? and project_id in (0, ?) and user_id = ? and (is_admin = 1 or build_auth = 1)`,
      companyId,
      projectId,
      user.id,
    )
    .map(({ id }) => id)
}

/** An application that the company has made itself, for those who may rename and delete it. */
export function ownApplication(call: Call<'id'>): Application {
  const application = call.db.get<Application>(
    `select ${applicationColumns} from applications a where a.id = ?`,
    call.params.id('id'),
  )
  if (!application?.company_id) return refuse('该应用不存在或不能修改')
  const at = workspaceOf(call, application.project_id, application.company_id)
  return runs(at) || administered(call, at).includes(application.id) ? application : refuse(NOT_ALLOWED)
}
