/*
 * Switches on purchase approval for the project with the lowest id, with two steps in a row. The
 * projects and the named users have to exist already, since the lookups take a result for granted.
 */
import type { SavedNode } from '../../../src/service/types/approvalRule'
import type { Sample } from '../../sample/sample'
import { nodesToStore } from '../approvals/rules/nodes'
import { changePurchaseRule } from './purchaseRule'

const steps: [name: string, ...people: string[]][] = [
  ['项目经理审批', '周志强'],
  ['造价审核', '许敏', '林晓燕'],
]

/** One project department has its purchase orders approved. */
export const samplePurchaseRule: Sample = ({ db }) => {
  const place = db.get<{ companyId: number; projectId: number }>(
    'select company_id as companyId, id as projectId from projects order by id',
  )!
  const idOf = (name: string) => db.get<{ id: number }>('select id from users where username = ?', name)!.id
  // Inside this callback place is the index of the step and hides the project's place; ext_id
  // therefore runs 1, 2.
  const nodes = steps.map(([name, ...people], place): Partial<SavedNode> => ({
    name,
    ext_id: place + 1,
    type: 0,
    approver_user_ids: people.map(idOf).join(),
  }))
  // Every node gets section 1, as a project's nodes do by default when the process is saved by a
  // call.
  changePurchaseRule(db, place, {
    status: 1,
    approver_null_type: 1,
    nodes: JSON.stringify(nodesToStore(db, place.companyId, nodes, () => 1)),
  })
}
