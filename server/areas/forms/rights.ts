import type { ApplicationName } from '../../../src/service/applications'
import type { Deed } from '../../../src/service/rights'
import type { Rights } from '../../../src/service/types/formRecord'
import { workspaceOf, type Place, type Workspace } from '../../core/access'
import type { Call } from '../../core/family'
import { isAllowed } from '../../core/reply'
import { mayDo, requireRight, requireView, rightsGiven, rightsOn } from '../../core/rights'
import type { Template } from './templates'
import { templateOfRecord, type StoredRecord } from './records'

/** The workspace of a record: its own, wherever the caller is at the moment. */
export const workspaceOfRecord = (call: Call, record: StoredRecord): Workspace =>
  workspaceOf(call, record.project_id, record.company_id)

/** Refuses a record to those who may not see it. */
export const requireRecordView = (call: Call, record: Place & { form_id: number }): Rights =>
  checkWhereHeld(call, record, 'view', (at, application) => requireView(call, at, application))

export const requireChange = (call: Call, record: StoredRecord, deed: 'correct' | 'delete' | 'step'): void =>
  checkWhereHeld(call, record, deed, (at, application) => requireRight(call, at, application, deed))

/** In the record's project department; or on the company's side, for those who have their right on its own list of such records. */
function checkWhereHeld<Answer>(
  call: Call,
  record: Place & { form_id: number },
  deed: Deed,
  check: (at: Workspace, application: ApplicationName) => Answer,
): Answer {
  const { application, companyApplication } = templateOfRecord(record)
  const inProject = () => check(workspaceOf(call, record.project_id, record.company_id), application)
  if (!companyApplication || isAllowed(inProject)) return inProject()
  const at = workspaceOf(call, 0, record.company_id)
  const isHeld = mayDo(rightsGiven(call, at, companyApplication), at, deed)
  return isHeld ? check(at, companyApplication) : inProject()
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
