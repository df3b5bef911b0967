import { boardLevel } from '../../../src/service/boardLevel'
import { companyOf, SUPER_ADMIN, workspaceOf } from '../../core/access'
import type { Call, Family } from '../../core/family'
import { done, refuse } from '../../core/reply'
import { boardsIn } from '../members/boards'
import { personIn } from './held'
import { runs } from './managed'

/** How far each member sees into the address book, the project teams and the boards. */
export const visibilityFamily: Family = {
  operations: {
    updateCompanyAuth: (call) => {
      const at = workspaceOf(call)
      if (!runs(at)) refuse('只有管理员可以设置通讯录权限')
      const { userId } = personIn(call.db, at, call.params.id('user_id'))
      set(call, at.companyId, userId, 'auth', levelIn(call.params.text('auth')))
      return done('设置成功')
    },

    updateTeamAuth: (call) => {
      const { companyId, userId } = memberToSet(call)
      set(call, companyId, userId, 'project_team_auth', levelIn(call.params.text('project_team_auth')))
      return done('设置成功')
    },

    setItemViewAuth: (call) => {
      const { companyId, userId } = memberToSet(call)
      const groups = boardsIn(call.params.data('visit_content')) ?? refuse('可见范围有误')
      set(call, companyId, userId, 'visit_content', JSON.stringify(groups))
      set(call, companyId, userId, 'board_auth', boardLevel(groups))
      return done('设置成功')
    },
  },
}

/** Somebody whose view the company's super administrator changes; he himself sees everything. */
function memberToSet(call: Call<'company_id' | 'user_id'>) {
  const { companyId, companyRole } = companyOf(call)
  if (companyRole !== SUPER_ADMIN) refuse('只有企业超管可以设置')
  const member = personIn(call.db, { companyId, projectId: 0 }, call.params.id('user_id'))
  if (member.companyRole === SUPER_ADMIN) refuse('企业超管无需设置权限')
  return { companyId, userId: member.userId }
}

const levelIn = (text: string) => (/^[012]$/.test(text) ? Number(text) : refuse('请选择权限'))

function set(
  { db }: Call,
  companyId: number,
  userId: number,
  column: 'auth' | 'project_team_auth' | 'board_auth' | 'visit_content',
  value: string | number,
) {
  db.run(
    `update company_members set ${column} = ? where company_id = ? and user_id = ?`,
    value,
    companyId,
    userId,
  )
}
