/*
 * Tells a caller which roles he holds, and changes who administers a company or a project
 * department. Roles live in the role column of company_members and project_members, where 0 is a
 * member without office. Handlers first settle the caller's own role, then write. Handing over the
 * super administrator's role also takes the password, before the transaction, and a code, just
 * before the writes.
 */
import type { MemberIdentity } from '../../src/service/types/session'
import { ADMIN, companyOf, projectOf, SUPER_ADMIN, type Workspace } from '../core/access'
import type { Call, Family } from '../core/family'
import { isCompanyMember, projectRoleOf } from '../core/memberships'
import { requirePassword } from '../core/password'
import { done, forbid, refuse } from '../core/reply'

/**
 * The value of type that makes editProjectAdmin a transfer; with any other, it sets the
 * administrators.
 */
const TRANSFER = '1'

/** Who runs a company and its project departments. A set of administrators is always written whole. */
export const administratorsFamily: Family = {
  operations: {
    'POST /api/company/getCompanySuperInfo': identityOf,

    'POST /api/project/checkpassword': async (call) => {
      await requirePassword(call)
      return done('验证成功')
    },

    'POST /api/auth/edit_admin': (call) => {
      const { db, params } = call
      const { companyId, companyRole } = companyOf(call)
      if (companyRole !== SUPER_ADMIN) forbid('只有企业超管可以设置企业管理员')
      // Everybody is demoted first, so an administrator who isn't in user_id ends as an ordinary
      // member.
      db.run(`update company_members set role = 0 where company_id = ? and role = ${ADMIN}`, companyId)
      for (const userId of params.ids('user_id')) {
        // The iif keeps a super administrator who is on the list from being lowered to
        // administrator. His row still counts as changed, so only somebody without a membership is
        // refused.
        const changed = db.run(
          `update company_members set role = iif(role = ${SUPER_ADMIN}, role, ${ADMIN})
           where company_id = ? and user_id = ?`,
          companyId,
          userId,
        )
        if (!changed) refuse('所选人员不是企业成员')
      }
      return done('设置成功')
    },

    'POST /api/auth/edit_super_admin': async (call) => {
      // Awaited ahead of the transaction, whose callback runs without a pause. The role is read
      // inside it, so a change made during the wait counts.
      await requirePassword(call)
      return call.db.transaction(() => {
        const { db, params } = call
        const { companyId, companyRole } = companyOf(call)
        if (companyRole !== SUPER_ADMIN) forbid('只有企业超管可以转让')
        const successor = params.id('user_id')
        if (!isCompanyMember(db, companyId, successor)) refuse('所选人员不是企业成员')
        useCode(call)
        // This must come before the promotion: it goes by role alone and would otherwise demote
        // the successor as well. The predecessor becomes an ordinary member, not an administrator.
        db.run(
          `update company_members set role = 0 where company_id = ? and role = ${SUPER_ADMIN}`,
          companyId,
        )
        db.run(
          `update company_members set role = ${SUPER_ADMIN} where company_id = ? and user_id = ?`,
          companyId,
          successor,
        )
        return done('转让成功')
      })
    },

    'POST /api/auth/editProjectAdmin': async (call) => {
      const transfer = call.params.text('type') === TRANSFER
      if (transfer) await requirePassword(call)
      return call.db.transaction(() => (transfer ? transferProject(call) : setProjectAdmins(call)))
    },

    'POST /api/project/delProjectAdmin': (call) => {
      const { projectId } = managedProject(call)
      // The condition on role leaves a super administrator untouched: for him, as for an ordinary
      // member, no row changes and the request is refused.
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

/**
 * A right stored with project_id 0 counts in whichever project is asked about, and a menu_id of 0
 * matches every application. With project 8 and menu 0, one row for project 0 or 8 with is_admin
 * or build_auth set is enough.
 */
function identityOf(call: Call): MemberIdentity {
  const { db, params, user } = call
  const at = companyOf(call)
  const projectId = params.id('project_id')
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
 * Lets through the company's super administrator, whatever his role in the project, and whoever
 * has a project role other than 0.
 */
function managedProject(call: Call): Workspace {
  const at = projectOf(call)
  return at.companyRole === SUPER_ADMIN || at.projectRole ? at : forbid()
}

/**
 * Replaces the whole set, as edit_admin does for a company. If 4 and 7 are sent and 7 is the super
 * administrator, 4 becomes administrator and 7 keeps his role.
 */
function setProjectAdmins(call: Call) {
  const { db, params } = call
  const { projectId } = managedProject(call)
  db.run(`update project_members set role = 0 where project_id = ? and role = ${ADMIN}`, projectId)
  for (const userId of params.ids('user_id')) {
    const changed = db.run(
      `update project_members set role = iif(role = ${SUPER_ADMIN}, role, ${ADMIN})
       where project_id = ? and user_id = ?`,
      projectId,
      userId,
    )
    if (!changed) refuse('所选人员不是项目部成员')
  }
  return done('设置成功')
}

function transferProject(call: Call) {
  const { db, params } = call
  const { companyRole, projectRole, projectId } = projectOf(call)
  if (companyRole !== SUPER_ADMIN && projectRole !== SUPER_ADMIN) forbid('只有项目超管可以转让')
  // The id is that of the membership row, not of the user, so the last update needs no project_id.
  const successor = db.get<{ id: number }>(
    'select id from project_members where project_id = ? and user_id = ?',
    projectId,
    params.id('user_id'),
  )
  if (!successor) refuse('所选人员不是项目部成员')
  // Comes after the checks, so a request refused for its caller or successor never gets as far as
  // the code.
  useCode(call)
  db.run(`update project_members set role = 0 where project_id = ? and role = ${SUPER_ADMIN}`, projectId)
  db.run(`update project_members set role = ${SUPER_ADMIN} where id = ?`, successor.id)
  return done('转让成功')
}

/**
 * The code goes with the mobile of the caller who gives the role away, not with the successor's.
 */
function useCode({ service, params, user }: Call): void {
  service.codes.use(user.mobile, 'changesuper', params.required('code', '请输入验证码'))
}
