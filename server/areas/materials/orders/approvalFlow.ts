/*
 * Adapts an approval flow to the people who are present now, using the purchase rule of the
 * order's project to find substitutes.
 */
import type { Database } from '../../../core/database'
import { now } from '../../../core/time'
import { withoutAbsent } from '../../approvals/flow/absent'
import type { Flow } from '../../approvals/flow/flow'
import { companyAround } from '../../approvals/flow/present'
import { substitutesFor, whenNobodyIn } from '../../approvals/rules/substitutes'
import { purchaseRule } from '../purchaseRule'
import type { StoredOrder } from './order'

/** The way of an order's approval, with others in place of those who have left. */
export function presentFlow(db: Database, order: StoredOrder, flow: Flow, at = now()): Flow {
  const { company_id: companyId, project_id: projectId } = order
  const rule = purchaseRule(db, { companyId, projectId })
  // Passed as a function, so that the lookup runs only if companyAround calls it.
  const substitutes = () => substitutesFor(db, order, whenNobodyIn(rule))
  // Returns the flow without storing it; moveOn saves the result.
  return withoutAbsent(flow, companyAround(db, companyId, flow, substitutes), at)
}
