import type { Family, Call, CallOf } from '../../core/family'
import type { Workspace } from '../../core/access'
import { done, refuse } from '../../core/reply'
import { firstRights, holdsAll, isDrive, personIn, type Application, type Person } from './held'
import { listApplications } from './list'
import { managedApplication, type ApplicationPlace } from './managed'

const codes = { auth: /^([0-4](,[0-4])*)?$/, project_auth: /^([0-5](,[0-5])*)?$/ }

/** Who may use an application, and what he may do there. */
export const applicationRightsFamily: Family = {
  operations: {
    setPermissions: (call) => {
      const place = managedApplication(call)
      const userIds = call.params.ids('user_ids')
      if (!userIds.length) refuse('请选择成员')
      const isAddition = call.params.text('type') === 'add'
      const change = isAddition ? undefined : wantedRights(call, place.application)
      for (const userId of userIds) {
        const person = personIn(call.db, place.at, userId)
        if (change) changeRights(call, place, person, change)
        else addMember(call, place, person)
      }
      return done(isAddition ? '添加成功' : '设置成功')
    },

    delMemberUse: (call) => {
      const { application, at } = managedApplication(call)
      const userId = call.params.id('user_id')
      requireChangeable(personIn(call.db, at, userId), application)
      call.db.run(
        `delete from application_members
         where company_id = ? and project_id = ? and user_id = ? and application_id = ?`,
        at.companyId,
        at.projectId,
        userId,
        application.id,
      )
      return done('操作成功')
    },
  },
}

export function requireChangeable(person: Person, { side }: Pick<Application, 'side'>): void {
  if (holdsAll(person, side))
    refuse(person.companyRole === 1 ? '无法编辑企业超管权限' : '无法编辑项目超管权限')
}

type Change = { column: 'auth' | 'project_auth' | 'build_auth'; value: string | number }

/** Which right is set follows from the application, not from what is sent. */
function wantedRights({ params }: CallOf<'setPermissions'>, application: Application): Change {
  if (isDrive(application)) {
    const value = params.id('build_auth')
    return value >= 1 && value <= 3 ? { column: 'build_auth', value } : refuse('请选择权限')
  }
  const column = application.side === 'company' ? 'auth' : 'project_auth'
  const value = params.text(column)
  return params.has(column) && codes[column].test(value) ? { column, value } : refuse('请选择权限')
}

function changeRights(
  { db }: Call,
  { application, at }: ApplicationPlace,
  person: Person,
  { column, value }: Change,
): void {
  requireChangeable(person, application)
  const changed = db.run(
    `update application_members set ${column} = ?
     where company_id = ? and project_id = ? and user_id = ? and application_id = ?`,
    value,
    at.companyId,
    at.projectId,
    person.userId,
    application.id,
  )
  if (!changed) refuse('该成员已不再使用该应用')
}

/** Pickers also send those who have it already: they keep what they may do. */
function addMember(call: Call, { application, at }: ApplicationPlace, person: Person): void {
  if (!holdsAll(person, application.side))
    grant(call, at, person, { ...application, ...firstRights(application) })
}

type Grant = Pick<Application, 'id'> & ReturnType<typeof firstRights>

function grant({ db }: Call, at: Workspace, { userId }: Person, rights: Grant): void {
  db.run(
    `insert or ignore into application_members
       (application_id, company_id, project_id, user_id, auth, project_auth, build_auth) values (?, ?, ?, ?, ?, ?, ?)`,
    rights.id,
    at.companyId,
    at.projectId,
    userId,
    rights.auth,
    rights.project_auth,
    rights.build_auth,
  )
}

/**
 * Gives somebody the same rights as another member, on the drive applications or on the regular ones of the place, and the
 * same view of the address book.
 */
export function copyRights(call: Call, at: Workspace, from: Person, to: Person, onDrive: boolean): void {
  const { db } = call
  const side = at.projectId ? 'project' : 'company'
  requireChangeable(to, { side })
  if (from.userId === to.userId) return
  const family = listApplications(call, at, from).filter(
    (row) => row.side === side && isDrive(row) === onDrive,
  )
  for (const application of family) {
    db.run(
      `delete from application_members
       where company_id = ? and project_id = ? and user_id = ? and application_id = ?`,
      at.companyId,
      at.projectId,
      to.userId,
      application.id,
    )
    if (application.isHeld) grant(call, at, to, application)
  }
  db.run(
    `update company_members set auth = (select auth from company_members where company_id = ?1 and user_id = ?2)
     where company_id = ?1 and user_id = ?3`,
    at.companyId,
    from.userId,
    to.userId,
  )
}
