import type { Database } from '../../../core/database'
import { tell as tellPeople } from '../../messages/tell'
import type { Application } from './application'

/** What happened: a decision is due or urged, a copy or a remark has come, or the applicant's request has ended. */
const events = {
  due: '提交的申请待您审批',
  urged: '提醒您尽快审批',
  copied: '的申请已抄送给您',
  remarked: '的申请有新备注',
  passed: '提交的申请已通过',
  rejected: '提交的申请已被驳回',
}

/** Everybody whom an application concerns is told here and nowhere else. */
export function tell(
  db: Database,
  event: keyof typeof events,
  { id, company_id, project_id, template_name, user_id }: Application,
  userIds: number[],
  at?: number,
): void {
  if (!userIds.length) return
  const applicant = db.get<{ username: string }>('select username from users where id = ?', user_id)
  tellPeople(db, {
    kind: '审批',
    id,
    place: { company_id, project_id },
    name: template_name,
    text: (applicant?.username ?? '') + events[event],
    userIds,
    at,
  })
}

/** Whoever isn't asked any more has no message that he is. What others have remarked is still new to him. */
export function settleRequests(db: Database, applicationId: number, userId: number): void {
  db.run(
    `update messages set is_read = 1
     where record_id = ? and user_id = ? and not is_read and (text like ? or text like ?)`,
    applicationId,
    userId,
    `%${events.due}`,
    `%${events.urged}`,
  )
}
