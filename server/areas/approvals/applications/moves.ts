/*
 * Carries each change of a flow through to the database, the lists and the messages. Decisions and
 * withdrawals compute a new flow and hand it to moveOn, which alone here stores it; urging only
 * sends a message. People who have left are replaced through presentFlow before anything is saved.
 */
import type { Database } from '../../../core/database'
import { refuse } from '../../../core/reply'
import { withoutAbsent, type Company } from '../flow/absent'
import { decide, withdraw, type Decision } from '../flow/decide'
import { waitsFor, type Flow } from '../flow/flow'
import { companyAround } from '../flow/present'
import { substitutesNow } from '../rules/substitutes'
import type { Application } from './application'
import { DECIDED, enter, followFlow, OWN } from './entries'
import { tell } from './news'

/** Somebody decides on an application. */
export function decideOn(
  db: Database,
  application: Application,
  userId: number,
  decision: Decision,
  at: number,
): Application {
  const moved = moveOn(db, application, decide(application.flow, userId, decision, at), at)
  // Comes after moveOn, which has moved his waiting entry to PASSED_BY if the flow no longer waits
  // for him. This adds the one under DECIDED, already read.
  enter(db, application.id, DECIDED, [userId], at, true)
  return moved
}

export function withdrawApplication(
  db: Database,
  application: Application,
  userId: number,
  at: number,
): Application {
  if (application.user_id !== userId) refuse('只有申请人可以撤销')
  return moveOn(db, application, withdraw(application.flow), at)
}

export function urge(db: Database, application: Application, userId: number): void {
  if (application.user_id !== userId) refuse('只有申请人可以催办')
  if (application.flow.status !== 0) refuse('该申请已结束，无需催办')
  tell(db, 'urged', application, waitsFor(application.flow))
}

/** The company in which an application passes, with the substitutes that its rule names now. */
export const companyOfApplication = (
  db: Database,
  application: Application,
  flow = application.flow,
): Company =>
  companyAround(db, application.company_id, flow, ({ from_type }) =>
    substitutesNow(db, application, application.template_id, from_type),
  )

/** The flow with others in place of those who have left. */
export const presentFlow = (db: Database, application: Application, flow: Flow, at: number): Flow =>
  withoutAbsent(flow, companyOfApplication(db, application, flow), at)

/** Stores the flow, brings everybody's lists in line and tells those concerned. */
export function moveOn(db: Database, before: Application, moved: Flow, at: number): Application {
  // The move may have reached somebody who has left. Replacing him first keeps the stored status,
  // the lists and the messages on one and the same flow.
  const flow = presentFlow(db, before, moved, at)
  const application = { ...before, flow }
  db.run(
    'update approval_applications set flow = ?, status = ? where id = ?',
    JSON.stringify(flow),
    flow.status,
    before.id,
  )
  // Returns only those who weren't on the lists yet, so nobody is told again when a later move
  // leaves him waiting.
  const { due, copied } = followFlow(db, before.id, flow, at)
  tell(db, 'due', application, due, at)
  tell(db, 'copied', application, copied, at)
  if (flow.status === 1 || flow.status === 2) {
    // Makes the applicant's own entry unread again, as isRead defaults to false. With created_at
    // as its time, it keeps its place by submission instead of jumping to the top.
    enter(db, before.id, OWN, [before.user_id], before.created_at)
    tell(db, flow.status === 1 ? 'passed' : 'rejected', application, [before.user_id], at)
  }
  return application
}
