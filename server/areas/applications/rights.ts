import { bookLevelRefusal } from '../../../src/service/memberRights'
import { ALL_COMPANY, ALL_PROJECT } from '../../../src/service/rights'
import type { LetIn } from '../../../src/service/operations/operation'
import type { Family, Call, CallOf } from '../../core/family'
import { SUPER_ADMIN, type Workspace } from '../../core/access'
import { letIn, noteChange, replacing, requireShown } from '../../core/changes'
import { done, refuse } from '../../core/reply'
import {
  firstRights,
  holdsAll,
  identityOf,
  isDrive,
  personIn,
  viewerAt,
  type Application,
  type Person,
} from './held'
import { listApplications } from './list'
import { managedApplication, type ApplicationPlace } from './managed'

/** Rights are codes, which tell the user nothing. */
export const CHANGED_MEANWHILE = '其他人已修改该成员的权限，请核对后再保存'

const codes = { auth: ALL_COMPANY.split(','), project_auth: ALL_PROJECT.split(',') }

/** Who may use an application, and what he may do there. */
export const applicationRightsFamily: Family = {
  operations: {
    setPermissions: (call) => {
      const place = managedApplication(call)
      const userIds = call.params.ids('user_ids')
      if (!userIds.length) refuse('请选择成员')
      if (call.params.text('type') === 'add') return done('添加成功', addMembers(call, place, userIds))
      // Worked out once before the loop, so an unknown code is refused before the first member is
      // changed.
      const change = wantedRights(call, place.application)
      for (const userId of userIds) changeRights(call, place, personIn(call.db, place.at, userId), change)
      return done('设置成功')
    },

    delMemberUse: (call) => {
      const place = managedApplication(call)
      const userId = call.params.id('user_id')
      requireChangeable(personIn(call.db, place.at, userId), place.application)
      removeMember(call, place, userId)
      return done('操作成功')
    },
  },
}

/**
 * The side decides: somebody who is SUPER_ADMIN in the project department alone is refused for a
 * project application but can be changed in one of the company.
 */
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
  // Empty is allowed and means using the application without any right, but a missing field is
  // refused. Whole codes are compared, so '2,0' passes while '2;0' and '2,' do not.
  const value = params.text(column)
  const isKnown = !value || value.split(',').every((code) => codes[column].includes(code))
  return params.has(column) && isKnown ? { column, value } : refuse('请选择权限')
}

const ofMember = 'where company_id = ? and project_id = ? and user_id = ? and application_id = ?'
/**
 * The order has to match the placeholders in `ofMember`.
 */
const memberOf = ({ application, at }: ApplicationPlace, userId: number) => [
  at.companyId,
  at.projectId,
  userId,
  application.id,
]

function changeRights(
  call: Call<'before'>,
  { application, at }: ApplicationPlace,
  person: Person,
  { column, value }: Change,
): void {
  requireChangeable(person, application)
  const member = memberOf({ application, at }, person.userId)
  // Only an existing row can be changed. `column` is one of three fixed names, since a column
  // cannot be bound as a value.
  const held =
    call.db.get<{ stored: string | number }>(
      `select ${column} as stored from application_members ${ofMember}`,
      ...member,
    ) ?? refuse('该成员已不再使用该应用')
  // Both sides are compared as text, because `build_auth` is a number and the other columns hold
  // codes.
  const wanted = requireShown(
    call,
    `right ${member.join(' ')}`,
    String(held.stored),
    String(value),
    CHANGED_MEANWHILE,
  )
  call.db.run(`update application_members set ${column} = ? ${ofMember}`, wanted, ...member)
  noteChange(call, rightsOf(at, person.userId, isDrive(application)))
}

/**
 * `letIn` also gets the way back: when a request is repeated with other people, those whom the
 * first try let in are removed.
 */
const addMembers = (call: Call, place: ApplicationPlace, userIds: number[]): LetIn =>
  letIn(call, userIds, {
    has: (userId) =>
      Boolean(call.db.get(`select 1 from application_members ${ofMember}`, ...memberOf(place, userId))),
    add: (userId) => addMember(call, place, personIn(call.db, place.at, userId)),
    remove: (userId) => removeMember(call, place, userId),
  })

/** Pickers also send those who have it already: they keep what they may do. */
function addMember(call: Call, { application, at }: ApplicationPlace, person: Person): void {
  if (holdsAll(person, application.side)) return
  // `grant` returns 0 for somebody who already has a row, and then there is no change to note.
  if (grant(call, at, person, { ...application, ...firstRights(application) }))
    noteChange(call, rightsOf(at, person.userId, isDrive(application)))
}

function removeMember(call: Call, place: ApplicationPlace, userId: number): void {
  noteChange(call, rightsOf(place.at, userId, isDrive(place.application)))
  call.db.run(`delete from application_members ${ofMember}`, ...memberOf(place, userId))
}

type Grant = Pick<Application, 'id'> & ReturnType<typeof firstRights>

const grant = ({ db }: Call, at: Workspace, { userId }: Person, rights: Grant): number =>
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

/** Names the state of somebody's rights on the drive applications of a place, or on its regular ones. */
export const rightsOf = ({ companyId, projectId }: Workspace, userId: number, onDrive: boolean) =>
  `rights ${companyId} ${projectId} ${userId} ${onDrive ? 'drive' : 'regular'}`

/**
 * Gives somebody the same rights as another member, on the drive applications or on the regular ones of the place, and the
 * same view of the address book where the caller may set it.
 */
export function copyRights(
  call: Call<'updatetime'>,
  at: Workspace,
  from: Person,
  to: Person,
  onDrive: boolean,
): void {
  const { db } = call
  const side = at.projectId ? 'project' : 'company'
  requireChangeable(to, { side })
  if (from.userId === to.userId) return
  replacing(call, rightsOf(at, to.userId, onDrive))
  // Read through the list and not from the table, so that somebody with all rights by role passes
  // on full rights although no row holds them.
  const family = listApplications(call, at, from).filter(
    (row) => row.side === side && isDrive(row) === onDrive,
  )
  // Goes through the whole family, not just what `from` holds. If `from` has A and `to` has A and
  // B, `to` ends up with A alone.
  for (const application of family) {
    db.run(
      `delete from application_members
       where company_id = ? and project_id = ? and user_id = ? and application_id = ?`,
      at.companyId,
      at.projectId,
      to.userId,
      application.id,
    )
    // `isHeld` decides and not the rights, so an application held without any right is copied too.
    if (application.isHeld) grant(call, at, to, application)
  }
  // The rights copied so far stay; only the view of the address book is left alone, without a
  // refusal.
  if (bookLevelRefusal(viewerAt(call, at), identityOf(to))) return
  // From a SUPER_ADMIN the level 0 is taken, whatever his row says.
  db.run(
    `update company_members set auth =
       (select iif(role = ${SUPER_ADMIN}, 0, auth) from company_members where company_id = ?1 and user_id = ?2)
     where company_id = ?1 and user_id = ?3`,
    at.companyId,
    from.userId,
    to.userId,
  )
}
