import type { ApplicationName } from '../../../src/service/applications'
import type { Deed } from '../../../src/service/rights'
import type { Rights } from '../../../src/service/types/formRecord'
import { workspaceOf, type Place, type Workspace } from '../../core/access'
import type { Call } from '../../core/family'
import { isAllowed } from '../../core/reply'
import { mayDo, requireRight, requireView, rightsOn } from '../../core/rights'
import type { Template } from './templates'
import { templateOfRecord, type StoredRecord } from './records'

/** The workspace of a record: its own, wherever the caller is at the moment. */
export const workspaceOfRecord = (call: Call, record: StoredRecord): Workspace =>
  workspaceOf(call, record.project_id, record.company_id)

/** Refuses a record to those who may not see it. */
export function requireRecordView(call: Call, record: Place & { form_id: number }): Rights {
  const inProject = () =>
    requireView(
      call,
      workspaceOf(call, record.project_id, record.company_id),
      templateOfRecord(record).application,
    )
  const rights = companyRights(call, record, 'view')
  return rights && !isAllowed(inProject) ? rights : inProject()
}

/** The rights of somebody for whom the company's own list of such records is enough to do this. */
function companyRights(call: Call, record: Place & { form_id: number }, deed: Deed): Rights | undefined {
  const { companyApplication } = templateOfRecord(record)
  if (!companyApplication) return
  const at = workspaceOf(call, 0, record.company_id)
  const rights = rightsOn(call, at, companyApplication)
  return mayDo(rights, at, deed) ? rights : undefined
}

export function requireChange(call: Call, record: StoredRecord, deed: 'correct' | 'delete' | 'step'): void {
  if (companyRights(call, record, deed)) return
  requireRight(call, workspaceOfRecord(call, record), templateOfRecord(record).application, deed)
}

/** Refuses to add something to a record where the caller may add no records. */
export const requireAdd = (call: Call, record: StoredRecord) =>
  requireRight(call, workspaceOfRecord(call, record), templateOfRecord(record).application, 'add')

/** Whether a form offers the caller what was entered before: only to those who read or write its records. */
export function mayFillIn(call: Call, at: Workspace, application: ApplicationName): boolean {
  const rights = rightsOn(call, at, application)
  return mayDo(rights, at, 'view') || mayDo(rights, at, 'step')
}

/** The application on the company side that lists the records of all project departments. */
export const companyApplication = ({ companyApplication, application }: Template) =>
  companyApplication ?? application
