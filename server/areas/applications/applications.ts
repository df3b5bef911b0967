/*
 * Lists the applications of a company or project in groups, and stores how each user marks them.
 * One list operation serves several views, chosen by its parameters: the rights of a member, the
 * applications to manage, the workbench, or everything. They share the rows of listApplications
 * and differ in how these are filtered. Marks are keyed by user, company, project and application,
 * so one user can arrange each place differently.
 */
import { applicationGroups } from '../../../src/service/applications'
import type { AnsweredApplications } from '../../../src/service/types/application'
import { workspaceOf, type Workspace } from '../../core/access'
import { stateOf } from '../../core/changes'
import type { CallOf, Family } from '../../core/family'
import { done, refuse } from '../../core/reply'
import { storeBuiltInApplications } from './builtInApplications'
import { isDrive, personIn } from './held'
import { inGroups, listApplications, type ListedApplication } from './list'
import { administered, runs } from './managed'
import { copyRights, rightsOf } from './rights'

const MOST_FAVOURITES = 8

/** The marks that a user can set on an application, by the number that the app sends. */
const marks = new Map([
  ['0', 'is_favourite'],
  ['1', 'is_hidden'],
])

/** Their applications have a place on the home, so the workbench leaves them out. */
const groupsOnHome = new Set<number>(
  applicationGroups.filter((group) => 'onHome' in group).map(({ id }) => id),
)

/** What the workbench and the public resources offer, and how each user arranges it. */
export const applicationsFamily: Family = {
  tables: `
    ${storeBuiltInApplications}
    create table if not exists application_marks (
      application_id integer not null references applications on delete cascade,
      company_id integer not null references companies on delete cascade,
      project_id integer not null default 0,
      user_id integer not null references users on delete cascade,
      is_favourite integer not null default 0,
      is_hidden integer not null default 0,
      -- Messages reach the user, and do so without a sound.
      is_informed integer not null default 1,
      is_quiet integer not null default 0,
      primary key (user_id, company_id, project_id, application_id)
    ) without rowid;
  `,

  operations: {
    getApplicationList: (call) => {
      const at = workspaceOf(call)
      // The order of these tests matters: a member's id wins over admin_hidden, and that wins over
      // is_hidden.
      if (call.params.id('menu_user_id')) return applicationsOfMember(call, at)
      const rows = listApplications(call, at, { ...at, userId: call.user.id })
      if (call.params.text('admin_hidden') === '1') return inGroups(managedAmong(call, at, rows))
      const isAtWork = call.params.text('is_hidden') === '1'
      if (!isAtWork) return inGroups(rows)
      return inGroups(
        rows.filter(({ isPaused, group_id }) => !isPaused && !groupsOnHome.has(group_id)),
        !at.projectId,
      )
    },

    menuSet: (call) => {
      const { db, params, user } = call
      const at = workspaceOf(call)
      // The mark is put into the SQL below as a column name, which can't be bound as a value. The
      // map therefore has to hold fixed column names only, and any other type is refused here.
      const mark = marks.get(params.text('type')) ?? refuse('操作有误')
      const rows = listApplications(call, at, { ...at, userId: user.id })
      // Looked up among the rows of this place, so an id that isn't listed here can't be marked.
      const application = rows.find(({ id }) => id === params.id('menu_id')) ?? refuse('该应用不存在')
      // Paused favourites don't count: with eight set and one of them paused this is seven, and
      // another may be added.
      const favourites = rows.filter(({ is_menu_use, isPaused }) => is_menu_use && !isPaused).length
      // The limit holds only for setting the mark; taking a favourite off is possible at any
      // count.
      if (mark === 'is_favourite' && !application.is_menu_use && favourites >= MOST_FAVOURITES) {
        refuse(`常用设置最多设置${MOST_FAVOURITES}个`)
      }
      // The first mark inserts a row with 1 and leaves the other columns at their defaults. Later
      // calls meet the primary key and flip the value, 1 to 0 and back.
      db.run(
        `insert into application_marks (application_id, company_id, project_id, user_id, ${mark})
         values (?, ?, ?, ?, 1) on conflict do update set ${mark} = 1 - ${mark}`,
        application.id,
        at.companyId,
        at.projectId,
        user.id,
      )
      return done('设置成功')
    },
  },
}

/** On the side that the caller runs all of them, otherwise those that he administers. */
function managedAmong(call: CallOf<'getApplicationList'>, at: Workspace, rows: ListedApplication[]) {
  const own = administered(call, at)
  // Somebody who manages nothing is refused here instead of getting an empty list.
  if (!runs(at) && !own.length) refuse('您暂无权限管理应用')
  // A company role opens the rows of the company side, and running the place those of the project
  // side. Any other row needs to be among those he administers.
  const runsSide = { company: Boolean(at.companyRole), project: runs(at) }
  return rows.filter(({ id, side }) => runsSide[side] || own.includes(id))
}

/** What one member has, or could get; or another is given the same. */
function applicationsOfMember(call: CallOf<'getApplicationList'>, at: Workspace): AnsweredApplications {
  const { db, params } = call
  if (!runs(at)) refuse('只有管理员可以设置成员权限')
  const member = personIn(db, at, params.id('menu_user_id'))
  const kind = params.id('is_auth_type')
  // The number packs two choices: odd means on the drive, above 2 means held. So 1 is drive and
  // not held, 2 neither, 3 both, and 4 held but not on the drive.
  const [onDrive, isHeld] = [kind % 2 === 1, kind > 2 ? 1 : 0]
  const receiver = params.id('copy_user_id')
  // This makes a listing write: with a receiver and a held kind, rights are copied before the rows
  // are read. The answer still describes the member, not the receiver.
  if (receiver && isHeld) copyRights(call, at, member, personIn(db, at, receiver), onDrive)
  const side = at.projectId ? 'project' : 'company'
  const rows = listApplications(call, at, member).filter(
    (row) => row.side === side && isDrive(row) === onDrive && row.isHeld === isHeld,
  )
  return { ...inGroups(rows), updatetime: stateOf(db, rightsOf(at, member.userId, onDrive)) }
}
