import type { ApprovalListType } from '../../../../src/service/types/approvalApplication'
import type { Database } from '../../../core/database'
import type { Application } from './application'
import { DECIDED, OWN, PASSED_BY, WAITING } from './entries'

/**
 * What opens an application for somebody: its second id, its state, and the list that offers what he can do with it now:
 * decide, or as the applicant withdraw it or apply again.
 */
export function referenceTo(db: Database, userId: number, id: number) {
  return db.get<
    Pick<Application, 'examine_id'> & Pick<Application['flow'], 'status'> & { examine_type: ApprovalListType }
  >(
    `select a.examine_id, a.status,
       case when coalesce(min(e.list), ${WAITING}) = ${WAITING} then ${WAITING}
         when max(e.list = ${OWN}) then ${OWN}
         when min(e.list) = ${PASSED_BY} then ${DECIDED}
         else min(e.list) end as examine_type
     from approval_applications a left join approval_entries e on e.application_id = a.id and e.user_id = ?
     where a.id = ? group by a.id`,
    userId,
    id,
  )
}
