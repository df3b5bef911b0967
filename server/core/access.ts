import type { RoleCode } from '../../src/service/types/member'
import type { InProject, InWorkspace } from '../../src/service/types/place'
import type { Call, RecordName } from './family'
import type { Params } from './params'
import { forbid, refuse } from './reply'

/** Where a record lies. */
export interface Place {
  company_id: number
  /** 0 for what belongs to the company. */
  project_id: number
}

export const SUPER_ADMIN = 1
export const ADMIN = 2

export interface CompanySide {
  companyId: number
  memberId: number
  companyRole: RoleCode
}

export interface Workspace extends CompanySide {
  /** 0 on the company side. */
  projectId: number
  /** 0 for the company's super administrator, who enters without being a member. */
  projectMemberId: number
  projectRole: RoleCode
}

/** The signatures see to it that what is read here can be sent. */
const sentIn = ({ params }: Call) => params as Params<keyof InWorkspace>

/** The caller as a member of the company that the call names; nobody else gets further. */
export function companyOf(call: Call<'company_id'>): CompanySide
export function companyOf(call: Call, companyId: number): CompanySide
export function companyOf(call: Call, companyId = sentIn(call).id('company_id')): CompanySide {
  if (!companyId) refuse('请先选择企业')
  const member = call.db.get<{ id: number; role: RoleCode }>(
    'select id, role from company_members where company_id = ? and user_id = ?',
    companyId,
    call.user.id,
  )
  if (!member) forbid('您不是该企业的成员')
  return { companyId, memberId: member.id, companyRole: member.role }
}

/** As companyOf, and a member of the project department when the call names one. */
export function workspaceOf(call: Call<keyof InWorkspace>): Workspace
export function workspaceOf(call: Call<'company_id'>, projectId: number): Workspace
export function workspaceOf(call: Call, projectId: number, companyId: number): Workspace
export function workspaceOf(
  call: Call,
  projectId = sentIn(call).id('project_id'),
  companyId = sentIn(call).id('company_id'),
): Workspace {
  const company = companyOf(call, companyId)
  if (!projectId) return { ...company, projectId: 0, projectMemberId: 0, projectRole: 0 }
  const project = call.db.get<{ id: number | null; role: RoleCode | null }>(
    `select m.id, m.role from projects p
     left join project_members m on m.project_id = p.id and m.user_id = ?
     where p.id = ? and p.company_id = ?`,
    call.user.id,
    projectId,
    company.companyId,
  )
  if (!project || (!project.id && company.companyRole !== SUPER_ADMIN)) forbid('您不是该项目部的成员')
  return { ...company, projectId, projectMemberId: project.id ?? 0, projectRole: project.role ?? 0 }
}

/** As workspaceOf, for what only exists inside a project department. */
export function projectOf(call: Call<keyof InProject>): Workspace {
  if (!call.params.id('project_id')) refuse('请先选择项目部')
  return workspaceOf(call)
}

/** Where a record of any kind lies, for what is kept beside it; refused to those who may not see the record itself. */
export function placeOfRecord(call: Call, id: number): Place {
  for (const { seeRecord } of call.service.families) {
    const place = seeRecord?.(call, id)
    if (place) return place
  }
  return refuse('该记录不存在或已删除')
}

/** What a record of any kind is called; undefined once it is gone. */
export function nameOfRecord(
  { service, db }: Pick<Call, 'service' | 'db'>,
  id: number,
): RecordName | undefined {
  for (const { nameRecord } of service.families) {
    const name = nameRecord?.(db, id)
    if (name) return name
  }
}
