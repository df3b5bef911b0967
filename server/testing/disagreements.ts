/**
 * Never run: what the app and the service must not disagree about. The check of the types fails as soon as one of these
 * mistakes compiles.
 */
import type { $api } from '../../src/service/api'
import type { ProjectMemberRecord } from '../../src/service/types/member'
import type { useSave } from '../../src/service/useSave'
import { workspaceOf } from '../core/access'
import type { Call, CallOf, Family } from '../core/family'
import { paged } from '../core/paging'
import { done } from '../core/reply'

export async function app(
  api: typeof $api,
  { save }: ReturnType<typeof useSave>,
  member: ProjectMemberRecord,
) {
  const { company_id, project_id } = { company_id: 1, project_id: 2 }
  // @ts-expect-error The parameter has another name.
  await api.cancelApply({ id: 1 })
  // @ts-expect-error One that needn't be sent is misspelt.
  await api.getAllProjectList({ company_id, keywords: '' })
  // @ts-expect-error The same through the one way to save.
  await save(api.menuSet, { company_id, projectid: project_id, menu_id: 1, type: 1 })
  // @ts-expect-error A person has three ids.
  await api.getMemberInfo({ company_id, member_id: member.user_id })
  // @ts-expect-error The third, where the second is wanted.
  await api.getMemberInfo({ company_id, member_id: member.project_member_id })
  // @ts-expect-error It replaces a name without saying which one it has shown.
  await api.addDepartment({ company_id, department_id: 1, name: '' })
  const reply = await api.createCompany({ name: '' })
  // @ts-expect-error The answer has another name for it.
  return reply && reply.data.project_id
}

const keywordOf = (call: Call<'keyword'>) => call.params.text('keyword')

export function service(call: CallOf<'cancelApply'>) {
  // @ts-expect-error The app sends another name.
  call.params.id('id')
  // @ts-expect-error It doesn't say where it is,
  workspaceOf(call)
  // @ts-expect-error which page it wants,
  paged(call.db, call.params, { columns: '', from: '', order: '' })
  // @ts-expect-error or what it looks for.
  keywordOf(call)
}

export const answers: Family['operations'] = {
  // @ts-expect-error The app reads another name.
  createCompany: () => done('', { id: 1 }),
  // @ts-expect-error It reads something.
  createProject: () => done(''),
  // @ts-expect-error Nobody has said that there is something to read.
  cancelApply: () => done('', { id: 1 }),
}
