import { COMPLETED, WAITING } from '../../../../src/service/orderState'
import { SUPER_ADMIN } from '../../../core/access'
import type { Database } from '../../../core/database'
import type { Departure } from '../../../core/family'
import { roleIn, whoRuns } from '../../../core/memberships'
import { facesOf } from '../../../core/people'
import { now } from '../../../core/time'
import { moveOn } from './check'
import { findOrder, noteDeed } from './order'
import { update } from './write'

/**
 * What somebody was buying waits for another buyer, what he wanted to have bought is followed up by whoever runs the
 * department, and what waits for his approval goes on.
 */
export function orderMemberLeft(db: Database, departure: Departure): void {
  const { company_id, project_id, user } = departure
  if (!project_id) passOn(db, 'o.company_id = ? and c.user_id = ?', company_id, user.id)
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

/** The approvals that waited for those who left before anybody saw to it. */
export const passOrdersOn = (db: Database): void =>
  passOn(
    db,
    'not exists (select 1 from company_members where company_id = o.company_id and user_id = c.user_id)',
  )

/** Approvals that wait for somebody who has left go on to others. */
function passOn(db: Database, condition: string, ...values: number[]): void {
  const stuck = db.all<{ id: number; user_id: number }>(
    `select o.id, c.user_id from purchase_checks c join purchase_orders o on o.id = c.order_id
     where ${condition} order by c.id`,
    ...values,
  )
  for (const { id, user_id } of stuck) {
    const order = findOrder(db, id)!
    const user = facesOf(db, [user_id]).get(user_id)!
    if (order.flow) moveOn({ db, user }, order, order.flow, '已离开企业，采购订单的审批已流转', now())
  }
}
