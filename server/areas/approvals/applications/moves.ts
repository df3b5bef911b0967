import type { Database } from '../../../core/database'
import { refuse } from '../../../core/reply'
import { decide, withdraw, type Decision } from '../flow/decide'
import { waitsFor, type Flow } from '../flow/flow'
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

/** Stores the flow, brings everybody's lists in line and tells those concerned. */
export function moveOn(db: Database, before: Application, flow: Flow, at: number): Application {
  const application = { ...before, flow }
  db.run(
    'update approval_applications set flow = ?, status = ? where id = ?',
    JSON.stringify(flow),
    flow.status,
    before.id,
  )
  const { due, copied } = followFlow(db, before.id, flow, at)
  tell(db, 'due', application, due, at)
  tell(db, 'copied', application, copied, at)
  if (flow.status === 1 || flow.status === 2) {
    enter(db, before.id, OWN, [before.user_id], before.created_at)
    tell(db, flow.status === 1 ? 'passed' : 'rejected', application, [before.user_id], at)
  }
  return application
}
