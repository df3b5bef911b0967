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

/** Somebody has seen these events, or they don't concern him any more. What else has happened is still new to him. */
export function settle(
  db: Database,
  settled: (keyof typeof events)[],
  applicationId: number,
  userId: number,
): void {
  for (const event of settled) {
    db.run(
      'update messages set is_read = 1 where record_id = ? and user_id = ? and not is_read and text like ?',
      applicationId,
      userId,
      `%${events[event]}`,
    )
  }
}
