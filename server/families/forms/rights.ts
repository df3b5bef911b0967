import { rightsOn, workspaceOf, type Right, type Rights, type Workspace } from '../../core/access'
import type { Call } from '../../core/family'
import { forbid, refuse } from '../../core/reply'
import type { Template } from '../../templates'
import { templateOfRecord, type StoredRecord } from './records'

/** "step": a change of state on a detail page. */
type Deed = Exclude<Right, 'cite'> | 'step'

/** The codes that allow a deed: any one of them is enough. */
const companyCodes: Record<Deed, string> = { view: '01', add: '2', edit: '3', delete: '4', step: '23' }
const projectCodes: Record<Deed, string> = { view: '2', add: '0', edit: '35', delete: '14', step: '035' }

const holds = (codes: string, wanted: string) => [...wanted].some((code) => codes.includes(code))

export function mayDo(rights: Rights, at: Workspace, deed: Deed): boolean {
  return (
    holds(rights.auth, companyCodes[deed]) ||
    (at.projectId > 0 && holds(rights.project_auth, projectCodes[deed]))
  )
}

/** Who may list the records of a title there; with the rights, which the answer tells. */
export function mayList(call: Call, at: Workspace, application: string): Rights {
  const rights = rightsOn(call, at, application)
  return mayDo(rights, at, 'view') ? rights : forbid()
}

/** A page shows the message of a refused write, so this is no failed request. */
export function mayWrite(call: Call, at: Workspace, application: string, deed: Deed): Rights {
  const rights = rightsOn(call, at, application)
  return mayDo(rights, at, deed) ? rights : refuse('您暂无权限，请联系管理员')
}

/** The workspace of a record: its own, wherever the caller is at the moment. */
export const placeOf = (call: Call, record: StoredRecord): Workspace =>
  workspaceOf(call, record.project_id, record.company_id)

export function mayChange(call: Call, record: StoredRecord, deed: 'edit' | 'delete' | 'step'): void {
  const at = placeOf(call, record)
  const { application } = templateOfRecord(record)
  // Whoever may add records may also correct the own ones.
  const isOwn = deed === 'edit' && record.created_by === call.user.id
  if (isOwn && mayDo(rightsOn(call, at, application), at, 'add')) return
  mayWrite(call, at, application, deed)
}

/** The application on the company side that lists the records of all project departments. */
export const companyApplication = ({ title, application }: Template) =>
  title === '余料信息' ? '项目余料' : application
