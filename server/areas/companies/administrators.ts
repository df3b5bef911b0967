/*
 * Reads and changes who is super administrator or administrator of a company and of its project
 * departments. Both levels share setAdmins and handOver, and a Staff value tells these two which
 * table and column to work on. The operations check the caller's own role first, because the
 * shared functions look only at the people named. Handing over also takes a password, checked
 * before the transaction begins, and a code, used up inside it.
 */
import type { RoleCode } from '../../../src/service/types/member'
import type { InProject } from '../../../src/service/types/place'
import type { MemberIdentity } from '../../../src/service/types/session'
import { ADMIN, companyOf, projectOf, SUPER_ADMIN, type Workspace } from '../../core/access'
import { changedSet } from '../../core/changes'
import type { Call, CallOf, Family } from '../../core/family'
import { projectRoleOf } from '../../core/memberships'
import { requirePassword } from '../../core/password'
import { done, forbid, refuse } from '../../core/reply'

/**
 * The type with which setAdmin hands over the role; with another value it sets the administrators.
 */
const TRANSFER = '1'

/** Where people have roles. */
interface Staff {
  /**
   * Both names are put into the SQL as plain text, so they have to be constants like these and
   * must not come from a request.
   */
  members: 'company_members' | 'project_members'
  place: 'company_id' | 'project_id'
  /** Said of somebody who doesn't belong there. */
  stranger: string
}

const companyStaff: Staff = {
  members: 'company_members',
  place: 'company_id',
  stranger: '所选人员不是企业成员',
}
const projectStaff: Staff = {
  members: 'project_members',
  place: 'project_id',
  stranger: '所选人员不是项目部成员',
}

/** Who runs a company and its project departments. */
export const administratorsFamily: Family = {
  operations: {
    getMemberUse: identityOf,

    /** What the user does next may rely on it: see requireConfirmation. */
    checkPassword: async (call) => {
      await requirePassword(call)
      // The time is kept on this session, not on the user, so his other sessions stay unconfirmed.
      call.db.run('update sessions set confirmed_at = unixepoch() where id = ?', call.session.id)
      return done('验证成功')
    },

    setCompanyAdmin: (call) => {
      const { companyId, companyRole } = companyOf(call)
      if (companyRole !== SUPER_ADMIN) forbid('只有企业超管可以设置企业管理员')
      return setAdmins(call, companyStaff, companyId)
    },

    transferCompanyAdmin: async (call) => {
      // The password is awaited before the transaction, whose function is synchronous. The role is
      // read inside it, so a role lost during the wait still counts.
      await requirePassword(call)
      return call.db.transaction(() => {
        const { companyId, companyRole } = companyOf(call)
        if (companyRole !== SUPER_ADMIN) forbid('只有企业超管可以转让')
        // Nobody could get the company back from a number that was mistyped.
        if (call.db.get(`select 1 from users where id = ? and password = ''`, call.params.id('user_id')))
          refuse('该成员还没有注册，暂时不能转让给他')
        return handOver(call, companyStaff, companyId)
      })
    },

    setAdmin: async (call) => {
      const isTransfer = call.params.text('type') === TRANSFER
      if (isTransfer) await requirePassword(call)
      return call.db.transaction(() => {
        // Setting administrators is open to whoever has a role in the project department; handing
        // over takes a super administrator, of the project department or of the company.
        if (!isTransfer) return setAdmins(call, projectStaff, managedProject(call).projectId)
        const { companyRole, projectRole, projectId } = projectOf(call)
        if (companyRole !== SUPER_ADMIN && projectRole !== SUPER_ADMIN) forbid('只有项目超管可以转让')
        return handOver(call, projectStaff, projectId)
      })
    },

    delProjectAdmin: (call) => {
      const { projectId } = managedProject(call)
      // The condition on the role spares a super administrator: his row doesn't match, nothing
      // changes, and the call is refused.
      const removed = call.db.run(
        `update project_members set role = 0 where project_id = ? and user_id = ? and role = ${ADMIN}`,
        projectId,
        call.params.id('user_id'),
      )
      if (!removed) refuse('该成员不是管理员')
      return done('已移除')
    },
  },
}

function identityOf(call: CallOf<'getMemberUse'>): MemberIdentity {
  const { db, params, user } = call
  const at = companyOf(call)
  const projectId = params.id('project_id')
  // A menu_id of 0 makes `?4 in (0, application_id)` true for every application, so running one of
  // them is enough; with 7, only rows of application 7 count. Rows with project_id 0 count for
  // whichever project is asked about.
  const ownsApplication = db.get(
    `select 1 from application_members
     where company_id = ?1 and user_id = ?2 and project_id in (0, ?3) and ?4 in (0, application_id)
       and (is_admin = 1 or build_auth = 1)`,
    at.companyId,
    user.id,
    projectId,
    params.id('menu_id'),
  )
  return {
    c_identity: at.companyRole,
    p_identity: projectRoleOf(call, at, projectId),
    is_super: at.companyRole === SUPER_ADMIN ? 1 : 0,
    is_admin_auth: ownsApplication ? 1 : 0,
    user_id: user.id,
  }
}

/**
 * Lets through the company's super administrator and whoever has a role in the project department.
 * A company administrator without such a role is refused.
 */
function managedProject(call: Call<keyof InProject>): Workspace {
  const at = projectOf(call)
  return at.companyRole === SUPER_ADMIN || at.projectRole ? at : forbid()
}

/** The super administrator can't lose the role by being named an administrator. */
function setAdmins(
  call: Call<'user_id' | 'added' | 'removed'>,
  { members, place, stranger }: Staff,
  placeId: number,
) {
  const { db, params } = call
  // Only plain administrators are read, so a super administrator among the ids sent looks like a
  // newcomer and reaches the iif below.
  const present = db
    .all<{ id: number }>(
      `select user_id as id from ${members} where ${place} = ? and role = ${ADMIN}`,
      placeId,
    )
    .map(({ id }) => id)
  const wanted = changedSet(call, present, params.ids('user_id'))
  const setRole = (userId: number, role: string) =>
    db.run(`update ${members} set role = ${role} where ${place} = ? and user_id = ?`, placeId, userId)
  // With 2 and 3 present and 3 and 4 wanted, 2 drops to role 0, 3 isn't touched, and 4 becomes
  // administrator.
  for (const userId of present.filter((id) => !wanted.includes(id))) setRole(userId, '0')
  for (const userId of wanted.filter((id) => !present.includes(id))) {
    // For a super administrator the iif writes back the role he has, which still counts as a
    // changed row. No changed row therefore means that the user isn't a member.
    if (!setRole(userId, `iif(role = ${SUPER_ADMIN}, role, ${ADMIN})`)) refuse(stranger)
  }
  return done('设置成功')
}

function handOver(call: Call<'user_id' | 'code'>, { members, place, stranger }: Staff, placeId: number) {
  const { service, db, params, user } = call
  // This id is that of the membership row, not of the user; the last update below relies on it.
  const successor =
    db.get<{ id: number; role: RoleCode }>(
      `select id, role from ${members} where ${place} = ? and user_id = ?`,
      placeId,
      params.id('user_id'),
    ) ?? refuse(stranger)
  if (successor.role === SUPER_ADMIN) refuse('所选人员已是超管')
  // The code comes after the checks on the successor, so naming the wrong person doesn't spend it.
  // It is tied to the caller's own number, also when he hands over a role that somebody else
  // holds.
  service.codes.use(call, user.mobile, 'changesuper', params.required('code', '请输入验证码'))
  // This has to run before the promotion: it clears every super administrator of the place and
  // would strip the successor too if the order were reversed.
  db.run(`update ${members} set role = 0 where ${place} = ? and role = ${SUPER_ADMIN}`, placeId)
  db.run(`update ${members} set role = ${SUPER_ADMIN} where id = ?`, successor.id)
  return done('转让成功')
}
