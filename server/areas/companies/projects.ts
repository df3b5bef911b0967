/*
 * Creates the project departments of a company, lists them in several shapes, shows and edits one,
 * and ends a membership or a whole department. Lists and creation start from companyOf, since they
 * concern the company, while changes inside one department start from projectOf; reading a record
 * accepts either way in. Members are added and removed through the shared helpers rather than by
 * SQL here. recordOf and peopleOf put together the people shown with a project.
 */
import type {
  CompanyProjectRow,
  CompanyTeam,
  ProjectAdmin,
  ProjectRecord,
} from '../../../src/service/types/project'
import type { ProjectEntry } from '../../../src/service/types/session'
import { ADMIN, companyOf, projectOf, SUPER_ADMIN } from '../../core/access'
import { requireShown } from '../../core/changes'
import type { Database } from '../../core/database'
import type { CallOf, Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { isCompanyMember, joinProject, leaveProject } from '../../core/memberships'
import { paged } from '../../core/paging'
import { requireConfirmation } from '../../core/password'
import { done, forbid, refuse } from '../../core/reply'
import { projectsOf, teamsOf } from '../../core/workspaces'
import { completeBookFolders } from '../drive/books'
import { countWaiting } from '../homes/waiting'
import { boardsOf } from '../members/boards'

/** The fields that can be changed, and what is said when one is left empty. */
const fields = {
  project_name: '请输入项目部',
  project_department_name: '请输入工程名称',
  logo: undefined,
} satisfies Partial<Record<keyof ProjectRecord, string | undefined>>

/** A company's project departments, from their creation to their dissolution. */
export const projectsFamily: Family = {
  operations: {
    createProject: (call) => {
      const { db, params, user } = call
      const { companyId, companyRole } = companyOf(call)
      if (!companyRole) forbid('只有企业管理员可以创建项目部')
      const project_name = params.required('project_name', '请输入项目部')
      const works = params.required('project_department_name', '请输入工程名称')
      const logo = params.text('logo')
      // An id of 0 counts as nobody chosen, so a project department can't begin without a super
      // administrator.
      const superAdmin = params.id('super_admin_id') || refuse('请选择项目超管')
      // Whoever is named in both places is kept as super administrator only and isn't joined
      // twice: with 5 as super administrator, the admins 5 and 6 leave just 6.
      const admins = params.ids('admin_id').filter((id) => id !== superAdmin)
      // Everybody is checked before the first insert, so a refusal leaves no half-made project
      // department behind.
      if (![superAdmin, ...admins].every((id) => isCompanyMember(db, companyId, id))) {
        refuse('项目部的管理员须是企业成员')
      }
      const project_id = nextId(db)
      db.run(
        'insert into projects (id, company_id, project_name, project_department_name, logo) values (?, ?, ?, ?, ?)',
        project_id,
        companyId,
        project_name,
        works,
        logo,
      )
      joinProject(db, project_id, superAdmin, SUPER_ADMIN)
      for (const admin of admins) joinProject(db, project_id, admin, ADMIN)
      completeBookFolders(db)
      // The creator doesn't become a member by creating. He is in only if he named himself, and
      // the reply tells the page which it is.
      const is_in = [superAdmin, ...admins].includes(user.id) ? 1 : 0
      return done('创建成功', { id: project_id, project_id, project_name, logo, is_in })
    },

    getHomeProjectList: (call) => {
      const { db, user } = call
      const { companyId, memberId } = companyOf(call)
      // memberId is the id of the membership row, not of the user, so this reads his settings for
      // this company and no other.
      const { boards } = db.get<{ boards: string }>(
        'select visit_content as boards from company_members where id = ?',
        memberId,
      )!
      const visit_content = boardsOf(boards)
      const keyword = call.params.text('keyword').trim()
      // The address book asks by pages, and for all of them; homes only for those of the user.
      if (call.params.has('page')) {
        // A project_team_auth of 2 or more closes the address book. The list for homes below
        // doesn't depend on it, since it holds only the user's own projects.
        const isOpen = db.get(
          'select 1 from company_members where id = ? and project_team_auth < 2',
          memberId,
        )
        return { project_list: isOpen ? teamsOf(db, companyId, keyword) : forbid(), visit_content }
      }
      // projectsOf goes by the user alone, so projects of his other companies have to be filtered
      // out. An empty keyword keeps all that remain. For each project the administrators are read
      // with user_id renamed to id, as entries of this list expect, and the counts of what is
      // waiting are spread into the entry.
      const project_list: ProjectEntry[] = projectsOf(db, user.id)
        .filter(({ company_id }) => company_id === companyId)
        .filter(({ project_name }) => project_name.toLowerCase().includes(keyword.toLowerCase()))
        .map((project) => ({
          ...project,
          admin_list: peopleOf(db, project.project_id, ADMIN).map(({ user_id, ...admin }) => ({
            id: user_id,
            ...admin,
          })),
          ...countWaiting(call, { companyId, projectId: project.project_id }),
        }))
      return { project_list, visit_content }
    },

    getAllProjectList: (call) => {
      const { companyId } = companyOf(call)
      // instr takes the keyword literally, so a % or _ in it is no wildcard. SQLite's lower folds
      // only ASCII letters by default.
      return paged<CompanyProjectRow>(call.db, call.params, {
        columns: 'id, project_name, logo',
        from: 'projects where company_id = ? and instr(lower(project_name), lower(?))',
        order: 'id',
        values: [companyId, call.params.text('keyword').trim()],
      })
    },

    getProjectList: (call) => {
      const { companyId } = companyOf(call)
      // Role 1 is the super administrator. The subquery yields nothing when there is none, and
      // coalesce turns that into an empty name instead of null.
      return paged<CompanyTeam>(call.db, call.params, {
        columns: `p.id as project_id, p.project_name, p.logo, coalesce((
          select u.username from project_members m join users u on u.id = m.user_id
          where m.project_id = p.id and m.role = 1
        ), '') as supper_admin_name`,
        from: 'projects p where p.company_id = ?',
        order: 'p.id',
        values: [companyId],
      })
    },

    getProjectDetail: (call): ProjectRecord => {
      const projectId = readableProject(call)
      // Asked separately because the right to read doesn't imply membership: somebody who runs the
      // company may see the record with is_in 0.
      const isMember = call.db.get(
        'select 1 from project_members where project_id = ? and user_id = ?',
        projectId,
        call.user.id,
      )
      return { ...recordOf(call.db, projectId), is_in: isMember ? 1 : 0 }
    },

    changeProjectInfo: (call) => {
      const { db, params } = call
      const { companyRole, projectRole, projectId } = projectOf(call)
      // A company administrator needs a role in the project department as well; only the company's
      // super administrator can do without.
      if (companyRole !== SUPER_ADMIN && !projectRole) forbid()
      const name = params.text('name')
      // Object.hasOwn ignores inherited names, so toString, for instance, is turned down. The name
      // goes into the update as a column, and this check is what justifies the cast below.
      if (!Object.hasOwn(fields, name)) refuse('该信息不能修改')
      const field = name as keyof typeof fields
      // The text doubles as a mark for fields that must be filled in. The logo has none, so an
      // empty value is accepted and clears it.
      const missing = fields[field]
      const sent = missing ? params.required('value', missing) : params.text('value')
      // The stored value is passed along with the one sent, and the update writes what
      // requireShown returns.
      const value = requireShown(call, `${projectId} ${field}`, recordOf(db, projectId)[field], sent)
      db.run(`update projects set ${field} = ? where id = ?`, value, projectId)
      return done('修改成功')
    },

    exitDepartment: (call) => {
      const { companyId, projectId, projectRole, projectMemberId } = projectOf(call)
      if (projectRole === SUPER_ADMIN) refuse('您是项目超管，请先转让项目超管')
      // Somebody can get this far through his role in the company without being a member, and then
      // there is nothing to leave.
      if (!projectMemberId) refuse('您未加入该项目部')
      leaveProject(call, companyId, projectId, call.user.id)
      return done('已退出项目部')
    },

    dissolveProject: (call) => {
      const { companyRole, projectRole, projectId } = projectOf(call)
      if (companyRole !== SUPER_ADMIN && projectRole !== SUPER_ADMIN) forbid('只有项目超管可以解散项目部')
      // Needs the password to have been confirmed through checkPassword beforehand. It comes after
      // the role check, so people who may not dissolve anything are refused without being asked
      // for it.
      requireConfirmation(call)
      call.db.run('delete from projects where id = ?', projectId)
      return done('解散成功')
    },
  },
}

/** Whoever runs the company reads the record of each project department, also without belonging to it. */
function readableProject(call: CallOf<'getProjectDetail'>): number {
  const { companyId, companyRole } = companyOf(call)
  const projectId = call.params.id('project_id')
  const isOurs = call.db.get('select 1 from projects where id = ? and company_id = ?', projectId, companyId)
  // A role in the company opens only that company's projects, hence the second condition: an id
  // from elsewhere doesn't pass by this way. In all other cases projectOf decides and refuses
  // those who have no access.
  return companyRole && isOurs ? projectId : projectOf(call).projectId
}

/**
 * is_in depends on who is asking, so the stored record goes without it and getProjectDetail adds
 * it.
 */
type StoredProject = Omit<ProjectRecord, 'is_in'>

function recordOf(db: Database, projectId: number): StoredProject {
  // c_admin_name is the super administrator of the company, not of the project department. The
  // type leaves out the fields that are filled in from peopleOf below. The row must exist, which
  // the callers have checked.
  const project = db.get<Omit<StoredProject, `super_admin_${string}` | 'admin_info'>>(
    `select p.id as project_id, p.company_id, p.project_name, p.project_department_name, p.logo,
       coalesce(u.username, '') as c_admin_name
     from projects p
     left join company_members s on s.company_id = p.company_id and s.role = ${SUPER_ADMIN}
     left join users u on u.id = s.user_id
     where p.id = ?`,
    projectId,
  )!
  // An empty list gives null here, and the record then shows id 0, an empty name and no info
  // rather than failing.
  const [superAdmin = null] = peopleOf(db, projectId, SUPER_ADMIN)
  return {
    ...project,
    super_admin_id: superAdmin?.user_id ?? 0,
    super_admin_name: superAdmin?.username ?? '',
    super_admin_info: superAdmin,
    admin_info: peopleOf(db, projectId, ADMIN),
  }
}

/**
 * Returns the people with exactly this role, in the order of their membership rows, or an empty
 * list.
 */
function peopleOf(db: Database, projectId: number, role: number): ProjectAdmin[] {
  return db.all<ProjectAdmin>(
    `select u.id as user_id, u.username, u.avatar from project_members m join users u on u.id = m.user_id
     where m.project_id = ? and m.role = ? order by m.id`,
    projectId,
    role,
  )
}
