import type { ApplicationName } from '../../../src/service/applications'
import { workspaceOf, type Place } from '../../core/access'
import type { Call } from '../../core/family'
import { refuse } from '../../core/reply'
import { mayDo, rightsOn } from '../../core/rights'
import { boardsOf } from '../members/boards'
import { templateOf, type FormName } from '../forms/templates'

/** What a board shows: the records of an application, under one of the groups of board rights. */
export interface Board {
  application: ApplicationName
  group: number
  /** The parts of the group, any of which shows something of it; the group itself when left out. */
  parts?: readonly number[]
}

export const NO_RIGHT = '您暂无权限，请联系管理员'

/** The project department that a board call names. */
export function placeOfBoard(call: Call<'product_id'>): Place {
  const project_id = call.params.id('product_id') || refuse('请先选择项目部')
  const project = call.db.get<{ company_id: number }>(
    'select company_id from projects where id = ?',
    project_id,
  )
  return { company_id: project?.company_id ?? 0, project_id }
}

/** Whether the caller sees a board: whoever may read its records there, or has been given the board. */
export function seesBoard(call: Call, { company_id, project_id }: Place, board: Board): boolean {
  const at = workspaceOf(call, project_id, company_id)
  if (mayDo(rightsOn(call, at, board.application), at, 'view')) return true
  const member = call.db.get<{ boards: string }>(
    'select visit_content as boards from company_members where id = ?',
    at.memberId,
  )
  const group = boardsOf(member?.boards ?? '')[board.group]
  return Boolean(group?.select) && (board.parts?.some((part) => group?.list[part]?.select) ?? true)
}

/** Pages ask for boards that they then hide, so that a refusal is no failed request. */
export function requireBoard(call: Call<'product_id'>, board: Board): Place {
  const place = placeOfBoard(call)
  return seesBoard(call, place, board) ? place : refuse(NO_RIGHT)
}

/** The records of a title in a project department, as a condition with its values. */
export const inBook = ({ company_id, project_id }: Place, title: FormName) => ({
  where: 'company_id = ? and form_id = ? and project_id = ? and deleted_at is null',
  values: [company_id, templateOf(title).id, project_id],
})
