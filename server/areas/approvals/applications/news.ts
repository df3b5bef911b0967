import type { Database } from '../../../core/database'
import type { Application } from './application'

/** What happened: a decision is due or urged, a copy has come, or the applicant's request has ended. */
export type ApprovalEvent = 'due' | 'urged' | 'copied' | 'passed' | 'rejected'

type Receiver = (
  db: Database,
  news: { event: ApprovalEvent; application: Application; userIds: number[] },
) => void

/** The family that keeps people's messages takes its place here. */
const receivers: Receiver[] = []

/** Everybody whom an application concerns is told here and nowhere else. */
export function tell(db: Database, event: ApprovalEvent, application: Application, userIds: number[]): void {
  if (userIds.length) for (const receive of receivers) receive(db, { event, application, userIds })
}
