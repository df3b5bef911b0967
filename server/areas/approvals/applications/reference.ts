import type { ApprovalListType } from '../../../../src/service/types/approvalApplication'
import type { Database } from '../../../core/database'
import type { Application } from './application'

/** What opens an application for somebody: its second id, its state, and the list on which he has it now. */
export function referenceTo(db: Database, userId: number, id: number) {
  return db.get<
    Pick<Application, 'examine_id'> & Pick<Application['flow'], 'status'> & { examine_type: ApprovalListType }
  >(
    `select a.examine_id, a.status, iif(min(e.list) > 3, 1, coalesce(min(e.list), 0)) as examine_type from approval_applications a
     left join approval_entries e on e.application_id = a.id and e.user_id = ? where a.id = ? group by a.id`,
    userId,
    id,
  )
}
