import { applicationCalled, type ApplicationName } from '../../src/service/applications'
import { ALL_COMPANY, ALL_PROJECT, allows, type Deed } from '../../src/service/rights'
import type { Rights } from '../../src/service/types/formRecord'
import { SUPER_ADMIN, workspaceOf, type Place, type Workspace } from './access'
import type { Database } from './database'
import type { Call } from './family'
import { forbid, refuse } from './reply'

/** The caller's rights on an application; none while it is paused. */
export const rightsOn = (call: Call, at: Workspace, title: ApplicationName): Rights =>
  isPaused(call, at, title) ? { auth: '', project_auth: '' } : rightsGiven(call, at, title)

/** The same, be it paused or not. */
export function rightsGiven(call: Call, at: Workspace, title: ApplicationName): Rights {
  if (at.companyRole === SUPER_ADMIN) return { auth: ALL_COMPANY, project_auth: ALL_PROJECT }
  const granted = call.db.all<Rights & { project_id: number }>(
    `select project_id, auth, project_auth from application_members
     where company_id = ? and project_id in (0, ?) and user_id = ? and application_id = ?`,
    at.companyId,
    at.projectId,
    call.user.id,
    applicationCalled(title).id,
  )
  const inProject = at.projectId ? granted.find((row) => row.project_id === at.projectId) : undefined
  return {
    auth: granted.find((row) => row.project_id === 0)?.auth ?? '',
    project_auth: at.projectRole === SUPER_ADMIN ? ALL_PROJECT : (inProject?.project_auth ?? ''),
  }
}

/**
 * The rights on one record, wherever the caller is at the moment; none for those who may not see it. Whoever has made it
 * may do everything with it, also without a right on its application.
 */
export function rightsOnRecord(call: Call, record: Place, title: ApplicationName, authorId: number): Rights {
  const at = workspaceOf(call, record.project_id, record.company_id)
  if (authorId === call.user.id) return { ...rightsOn(call, at, title), project_auth: ALL_PROJECT }
  return requireView(call, at, title)
}

/** Everybody who works with an application at this place: it was given to them, or they run the place. */
export function viewersOf(db: Database, { company_id, project_id }: Place, title: ApplicationName): number[] {
  const granted = db.all<Rights & { user_id: number }>(
    `select user_id, auth, project_auth from application_members
     where company_id = ? and project_id = ? and application_id = ?`,
    company_id,
    project_id,
    applicationCalled(title).id,
  )
  const runs = db.all<{ user_id: number }>(
    project_id
      ? 'select user_id from project_members where project_id = ? and role = 1'
      : 'select user_id from company_members where company_id = ? and role = 1',
    project_id || company_id,
  )
  const viewers = [...runs, ...granted.filter((rights) => allows(rights, 'view'))]
  return viewers.map(({ user_id }) => user_id)
}

function isPaused({ db }: Call, { companyId, projectId }: Workspace, title: ApplicationName): boolean {
  const paused = db.get(
    'select 1 from paused_applications where company_id = ? and project_id in (0, ?) and application_id = ?',
    companyId,
    projectId,
    applicationCalled(title).id,
  )
  return Boolean(paused)
}

export function mayDo(rights: Rights, at: Workspace, deed: Deed): boolean {
  return allows(at.projectId ? rights : { ...rights, project_auth: '' }, deed)
}

/** For reading; returns the rights, which the answers tell. */
export function requireView(call: Call, at: Workspace, application: ApplicationName): Rights {
  const rights = rightsOn(call, at, application)
  return mayDo(rights, at, 'view') ? rights : forbid(refusalOf(call, at, application, 'view'))
}

/** For writing. A page shows the message of a refused write, so this is no failed request. */
export function requireRight(
  call: Call,
  at: Workspace,
  application: ApplicationName,
  deed: Exclude<Deed, 'view'>,
): void {
  if (!mayDo(rightsOn(call, at, application), at, deed)) refuse(refusalOf(call, at, application, deed))
}

/** Nobody asks for a right that he has: it is the pause that keeps him out. */
const refusalOf = (call: Call, at: Workspace, application: ApplicationName, deed: Deed): string =>
  isPaused(call, at, application) && mayDo(rightsGiven(call, at, application), at, deed)
    ? '该应用已暂停使用，请联系管理员启用'
    : '您暂无权限，请联系管理员'
