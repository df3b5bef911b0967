import { COMPLETED, IN_CHECK, WAITING } from '../../../../src/service/orderState'
import { SUPER_ADMIN, type Place } from '../../../core/access'
import type { Database } from '../../../core/database'
import type { Departure } from '../../../core/family'
import { roleIn, whoRuns } from '../../../core/memberships'
import { facesOf } from '../../../core/people'
import { now } from '../../../core/time'
import { withoutAbsent } from '../../approvals/flow/absent'
import { waitsFor } from '../../approvals/flow/flow'
import { companyAround, namesAbsent } from '../../approvals/flow/present'
import { substitutesFor } from '../../approvals/rules/substitutes'
import { purchaseRule, whenNobodyIn } from '../purchaseRule'
import { moveOn } from './check'
import { findOrder, noteDeed } from './order'
import { update } from './write'

/**
 * What somebody was buying waits for another buyer, what he wanted to have bought is followed up by who runs the
 * department, and what waits for his approval goes on.
 */
export function orderMemberLeft(db: Database, departure: Departure): void {
  const { company_id, project_id, user } = departure
  if (!project_id) passOrdersOn(db, company_id)
  // The super administrator works in departments without belonging to them.
  if (roleIn(db, company_id, user.id) === SUPER_ADMIN) return
  const ordersOf = (part: 'create_man_id' | 'check_man_id') =>
    db
      .all<{ id: number }>(
        `select id from purchase_orders
         where status < ${COMPLETED} and ${part} = ? and company_id = ? and ? in (0, project_id)`,
        user.id,
        company_id,
        project_id,
      )
      .map(({ id }) => findOrder(db, id)!)
  for (const order of ordersOf('create_man_id')) {
    const successor = whoRuns(db, order)
    const name = facesOf(db, [successor]).get(successor)?.username
    if (!name) continue
    update(db, order.id, { create_man_id: successor, made_by: order.made_by || user.id })
    noteDeed({ db, user }, order, `已离开，采购订单由${name}跟进`, [successor], now())
  }
  for (const order of ordersOf('check_man_id')) {
    update(db, order.id, { status: WAITING, check_man_id: 0 })
    noteDeed({ db, user }, order, '已离开，采购订单重新等待接单', [order.create_man_id], now())
  }
}

/** Approvals that wait for somebody who has left go on to others; those of one company, or of all. */
export function passOrdersOn(db: Database, companyId = 0): void {
  const stuck = db.all<{ id: number }>(
    `select id from purchase_orders o
     where check_status = ${IN_CHECK} and flow <> '' and ? in (0, company_id) and ${namesAbsent('o')} order by id`,
    companyId,
  )
  for (const { id } of stuck) {
    const order = findOrder(db, id)!
    const before = order.flow!
    const company = companyAround(db, order.company_id, before, () => substitutesAt(db, order))
    const flow = withoutAbsent(before, company, now())
    const gone = waitsFor(before).find((userId) => !company.isPresent(userId))
    const user = gone && facesOf(db, [gone]).get(gone)
    if (user) moveOn({ db, user }, order, flow, '已离开企业，采购订单的审批已流转', now())
    else update(db, id, { flow: JSON.stringify(flow) })
  }
}

function substitutesAt(db: Database, place: Place): number[] {
  const { company_id: companyId, project_id: projectId } = place
  return substitutesFor(db, place, whenNobodyIn(purchaseRule(db, { companyId, projectId })))
}
