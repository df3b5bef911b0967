import { managesMember } from '../../../src/service/memberRights'
import type { AddedMember, MemberCard, OwnAccess } from '../../../src/service/types/member'
import { companyOf, SUPER_ADMIN, type CompanySide } from '../../core/access'
import { changedSet, requireShown } from '../../core/changes'
import type { Call, CallOf, Family } from '../../core/family'
import { isCompanyMember, joinCompany, leaveCompany } from '../../core/memberships'
import { mobileOf } from '../../core/mobile'
import { usernameOf } from '../../core/username'
import { withoutParams } from '../../core/paging'
import { done, forbid, refuse } from '../../core/reply'
import { countApplicants } from '../companies/joining'
import { withBoards } from './boards'
import { companyAdminOf, ledTeamOf, requireAddressBook } from './memberAccess'
import { memberCard } from './memberCard'
import {
  companyMembers,
  departmentsOf,
  listCompanyMembers,
  listProjectMembers,
  searchCompanyMembers,
  seesDetails,
  type MemberRow,
  type Team,
} from './memberRows'
import { personWith, userWith } from './people'
import { isTeammate, joinTeam, putInDepartments, putInGroups } from './placing'

const DEPARTMENTS_ALONE = 1
const JOB_ALONE = 2

/** The people of a company. */
export const membersFamily: Family = {
  operations: {
    getCompanyMember: (call) => {
      // The address book itself names a category; pickers, which are for everybody, don't.
      const isBook = call.params.id('cate') > 0
      const at = isBook ? requireAddressBook(call) : companyOf(call)
      const projects = call.db.get<{ count: number }>(
        'select count(*) as count from projects where company_id = ?',
        at.companyId,
      )!
      const page = searchCompanyMembers(call, at, call.params.text('keyword').trim())
      // For him alone who sets them, who asks by pages: the address book and lists of a whole company do without.
      const setsBoards = at.companyRole === SUPER_ADMIN && !isBook && call.params.has('pagesize')
      return {
        ...page,
        data: setsBoards ? withBoards(call.db, at.companyId, page.data) : page.data,
        pro_count: projects.count,
        applay_count: countApplicants(call.db, at.companyId),
      }
    },

    userSupilerAdmin: (call): OwnAccess => {
      const { memberId, companyRole } = companyOf(call)
      // Whatever somebody in a project department has set for him.
      if (companyRole === SUPER_ADMIN) return { auth: 0, project_team_auth: 0, member_auth: 1 }
      const access = call.db.get<Omit<OwnAccess, 'member_auth'>>(
        'select auth, project_team_auth from company_members where id = ?',
        memberId,
      )!
      return { ...access, member_auth: companyRole ? 1 : 0 }
    },

    getMemberInfo: (call): MemberCard => {
      const at = companyOf(call)
      const member = memberOf(call, at)
      const isOpen = seesDetails(call, at) || member.user_id === call.user.id
      return isOpen ? memberCard(call, at, member) : forbid('您暂无权限查看成员详情')
    },

    searchUser: (call) => {
      const projectId = call.params.id('project_id')
      // Whoever couldn't add anybody hears so before he fills in more.
      const at = projectId ? ledTeamOf(call) : companyAdminOf(call)
      const mobile = mobileOf(call.params)
      // It gives the name to any number.
      call.service.attempts.countOf(call, 'look up a number')
      const person = personWith(call.db, at.companyId, mobile)
      return {
        is_register: person ? 1 : 0,
        is_company: person?.member_id ? 1 : 0,
        is_project: person?.project_list.some(({ project_id }) => project_id === projectId) ? 1 : 0,
        info: person ?? '',
      }
    },

    addCompanyMember: (call) => {
      const { db, params } = call
      const team = params.id('type') ? ledTeamOf(call) : undefined
      const at = team ?? companyAdminOf(call)
      const userId = userWith(db, mobileOf(params), usernameOf(params))
      // Nobody is added twice, so what follows a lost answer adds somebody else.
      if (call.lostSave) call.lostSave.isReplaced = true
      const isNew = !isCompanyMember(db, at.companyId, userId)
      if (isNew) joinCompany(db, at.companyId, userId)
      else if (!team) refuse('该成员已在企业中')
      // A corrected try would leave him as the first one has stored him.
      else if (call.lostSave && isTeammate(db, team, userId)) refuse('该成员已在项目部中')
      const job = params.text('job').trim()
      if (isNew) {
        db.run(
          'update company_members set job = ? where company_id = ? and user_id = ?',
          job,
          at.companyId,
          userId,
        )
      }
      return done('添加成功', team ? addToTeam(call, team, userId, job) : addToCompany(call, at, userId))
    },

    editCompanyMemberInfo: (call) => {
      const { db, params } = call
      const at = companyAdminOf(call)
      const member = managedMember(call, at)
      const memberId = Number(member.member_id)
      const part = params.id('type')
      if (part !== DEPARTMENTS_ALONE) {
        const job = requireShown(call, `job of ${memberId}`, member.job, params.text('job').trim())
        db.run('update company_members set job = ? where id = ?', job, memberId)
      }
      if (part !== JOB_ALONE) {
        const stored = departmentsOf(member.departments).map(({ id }) => id)
        const departments = changedSet(call, stored, params.ids('department_id'))
        for (const left of stored.filter((id) => !departments.includes(id))) {
          db.run('delete from department_members where member_id = ? and department_id = ?', memberId, left)
        }
        putInDepartments(call, at.companyId, memberId, departments)
      }
      return done('保存成功')
    },

    delCompanyMember: (call) => {
      const at = companyAdminOf(call)
      const member = managedMember(call, at)
      if (member.c_identity === SUPER_ADMIN) refuse('不能删除企业超管')
      if (member.user_id === call.user.id) refuse('不能删除自己')
      const inProject = call.db.get(
        `select 1 from project_members m join projects p on p.id = m.project_id
         where p.company_id = ? and m.user_id = ?`,
        at.companyId,
        Number(member.user_id),
      )
      if (inProject) refuse('该成员在项目中，若要删除成员，请先从项目部移除')
      leaveCompany(call, at.companyId, Number(member.user_id))
      return done('删除成功')
    },
  },
}

function memberOf(call: Call<'member_id'>, { companyId }: CompanySide): MemberRow {
  const member = call.db.get<MemberRow>(
    `select ${companyMembers.columns} from ${companyMembers.from} and m.id = ?3`,
    companyId,
    0,
    call.params.id('member_id'),
  )
  return member ?? refuse('该成员已不在企业中')
}

/** The member that the caller wants to change; everybody who runs the company may also change himself. */
function managedMember(call: Call<'member_id'>, at: CompanySide): MemberRow {
  const member = memberOf(call, at)
  const viewer = { user_id: call.user.id, c_identity: at.companyRole, p_identity: 0 as const }
  const isAllowed = managesMember(viewer, member) || member.user_id === call.user.id
  return isAllowed ? member : refuse('您暂无权限修改该成员')
}

function addToCompany(call: CallOf<'addCompanyMember'>, at: CompanySide, userId: number): AddedMember {
  const { params } = call
  const find = () => listCompanyMembers(withoutParams(call), at, 'u.id = ?3', userId).data[0]!
  // One of the pages sends the departments under the name of the groups.
  const departments = [...params.ids('department_id'), ...params.ids('group_id')]
  putInDepartments(call, at.companyId, Number(find().member_id), departments)
  return { ...find(), group_list: [] }
}

function addToTeam(call: CallOf<'addCompanyMember'>, team: Team, userId: number, job: string): AddedMember {
  const { db, params } = call
  const id = joinTeam(db, team, userId)
  // Somebody else may have added him meanwhile, with a job.
  db.run("update project_members set job = ? where id = ? and job = ''", job, id)
  putInGroups(call, team.projectId, id, params.ids('group_id'))
  return listProjectMembers(withoutParams(call), team, 'u.id = ?3', userId).data[0]!
}
