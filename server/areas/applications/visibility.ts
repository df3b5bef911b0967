/*
 * Stores how much a member may see, in columns of his row in company_members. The address book
 * level can be set by those who run the workspace, within what bookLevelRefusal permits; the team
 * level and the boards pass through memberToSet, which admits the super administrator alone. Each
 * change hands the stored and the wanted value to requireShown before it is written.
 */
import { boardLevel } from '../../../src/service/boardLevel'
import { bookLevelRefusal } from '../../../src/service/memberRights'
import { companyOf, SUPER_ADMIN, workspaceOf } from '../../core/access'
import { requireShown } from '../../core/changes'
import type { Call, Family } from '../../core/family'
import { done, refuse } from '../../core/reply'
import { boardsIn, boardsOf } from '../members/boards'
import { identityOf, personIn, viewerAt } from './held'
import { runs } from './managed'
import { CHANGED_MEANWHILE } from './rights'

/** How far each member sees into the address book, the project teams and the boards. */
export const visibilityFamily: Family = {
  operations: {
    updateCompanyAuth: (call) => {
      const at = workspaceOf(call)
      if (!runs(at)) refuse('只有管理员可以设置通讯录权限')
      const member = personIn(call.db, at, call.params.id('user_id'))
      const refusal = bookLevelRefusal(viewerAt(call, at), identityOf(member))
      if (refusal) refuse(refusal)
      // The level is kept with the company membership, even if the call came from a project
      // department, so it isn't separate for each project.
      setLevel(call, at.companyId, member.userId, 'auth')
      return done('设置成功')
    },

    updateTeamAuth: (call) => {
      const { companyId, userId } = memberToSet(call)
      setLevel(call, companyId, userId, 'project_team_auth')
      return done('设置成功')
    },

    setItemViewAuth: (call) => {
      const { companyId, userId } = memberToSet(call)
      const wanted = boardsIn(call.params.data('visit_content')) ?? refuse('可见范围有误')
      const { boards } = storedIn(call, companyId, userId)
      // The stored boards are read and written out again, so that they are compared with the
      // wanted ones in the same JSON form.
      const shown = JSON.stringify(boardsOf(boards))
      const visible = requireShown(
        call,
        `boards ${companyId} ${userId}`,
        shown,
        JSON.stringify(wanted),
        CHANGED_MEANWHILE,
      )
      // The board level is derived from the very text being stored, and one statement writes both,
      // so they can't drift apart.
      call.db.run(
        'update company_members set visit_content = ?, board_auth = ? where company_id = ? and user_id = ?',
        visible,
        boardLevel(boardsOf(visible)),
        companyId,
        userId,
      )
      return done('设置成功')
    },
  },
}

/** Somebody whose view the company's super administrator changes; he himself sees everything. */
function memberToSet(call: Call<'company_id' | 'user_id'>) {
  const { companyId, companyRole } = companyOf(call)
  if (companyRole !== SUPER_ADMIN) refuse('只有企业超管可以设置')
  // With projectId 0 the person is looked up in the company, whether or not he belongs to a
  // project team.
  const member = personIn(call.db, { companyId, projectId: 0 }, call.params.id('user_id'))
  if (member.companyRole === SUPER_ADMIN) refuse('企业超管无需设置权限')
  return { companyId, userId: member.userId }
}

/**
 * The row is taken for granted, so callers have to establish the membership first, as they do
 * through personIn.
 */
const storedIn = ({ db }: Call, companyId: number, userId: number) =>
  db.get<{ auth: number; project_team_auth: number; boards: string }>(
    `select auth, project_team_auth, visit_content as boards from company_members
     where company_id = ? and user_id = ?`,
    companyId,
    userId,
  )!

function setLevel<Column extends 'auth' | 'project_team_auth'>(
  call: Call<Column | 'before'>,
  companyId: number,
  userId: number,
  column: Column,
) {
  // Exactly one digit from 0 to 2 passes; an empty text, '3' or '12' is refused. The value stays
  // text, which is why the stored number is turned into a string for the comparison.
  const sent = call.params.text(column)
  if (!/^[012]$/.test(sent)) refuse('请选择权限')
  const stored = String(storedIn(call, companyId, userId)[column])
  call.db.run(
    `update company_members set ${column} = ? where company_id = ? and user_id = ?`,
    requireShown(call, `${column} ${companyId} ${userId}`, stored, sent, CHANGED_MEANWHILE),
    companyId,
    userId,
  )
}
