/*
 * Serves the settings and the process of purchase approval for a project department or the
 * company, and reports gaps when a member leaves. Each operation goes through managedPlace first,
 * and each save then calls replacing with the key whose state the read operation returns. The two
 * saves write different columns of the same rule, and both use requireApprover so that a rule in
 * force has somebody who approves. Saving the settings with approval off also lets waiting orders
 * go through openOrders.
 */
import { applicationCalled } from '../../../src/service/applications'
import type { SavedNode } from '../../../src/service/types/approvalRule'
import type { InWorkspace } from '../../../src/service/types/place'
import type { PurchaseRuleSettings } from '../../../src/service/types/purchaseRule'
import { workspaceOf, type Workspace } from '../../core/access'
import { replacing, stateOf } from '../../core/changes'
import type { Database } from '../../core/database'
import type { Call, Departure, Family } from '../../core/family'
import { whoRuns } from '../../core/memberships'
import { idsIn, type Sent } from '../../core/params'
import { done, refuse } from '../../core/reply'
import { administered, runs } from '../applications/managed'
import { membersAmong } from '../../core/people'
import { gapText, needsApprover } from '../approvals/rules/leaving'
import { nodesToStore, rulePeople } from '../approvals/rules/nodes'
import type { StoredNode } from '../approvals/rules/rule'
import { tell } from '../messages/tell'
import { APPLICATION } from './orders/order'
import { openOrders } from './orders/status'
import { changePurchaseRule, OFF, purchaseRule, purchaseRuleTable } from './purchaseRule'

export const purchaseRulesFamily: Family = {
  tables: purchaseRuleTable,
  memberLeft: tellOfPurchaseGap,
  operations: {
    getPurchaseTemplateRuleInfo: (call) => {
      const at = managedPlace(call)
      // Undefined until the first save; the fallbacks below then describe a rule that is off,
      // without people or nodes.
      const rule = purchaseRule(call.db, at)
      return {
        updatetime: stateOf(call.db, processAt(at)),
        settings_updatetime: stateOf(call.db, settingsAt(at)),
        id: rule?.id ?? '',
        status: rule?.status ?? OFF,
        approver_null_type: rule?.approver_null_type ?? 0,
        is_countersign_auth: 0,
        is_opinion: 0,
        apply_type: 1,
        // Only a project department tells people afterwards.
        node_two_status: at.projectId ? 1 : 0,
        ...rulePeople(
          call.db,
          at.companyId,
          { assigned: rule?.assigned ?? [], applicants: [] },
          rule?.nodes ?? [],
        ),
      }
    },

    getPurchaseRuleOperation: (call) => {
      const at = managedPlace(call)
      replacing(call, settingsAt(at))
      // A call without operate_arr counts as empty settings, and these switch approval off, since
      // only a sent 1 switches it on.
      const sent = (call.params.json('operate_arr') ?? {}) as Sent<PurchaseRuleSettings>
      // Narrowed to members of the company before it is counted: if the sent ids hold no member,
      // choosing 2 is refused just as if nobody had been sent.
      const assigned = membersAmong(call.db, at.companyId, idsIn(String(sent.assign_user_id ?? '')))
      // A missing value gives NaN, which is neither 1 nor 2 and so ends up stored as 0.
      const whenNobody = Number(sent.approver_null_type)
      if (whenNobody === 2 && !assigned.length) refuse('请选择指定人员')
      const status = Number(sent.status) === 1 ? 1 : OFF
      // The settings carry no nodes, so the stored ones are checked. Without a rule there are
      // none, which means that a process has to be saved before approval can be switched on. With
      // approval off, openOrders runs on every save, even if it was off before.
      if (status === 1) requireApprover(purchaseRule(call.db, at)?.nodes ?? [])
      else openOrders(call, at)
      changePurchaseRule(call.db, at, {
        status,
        approver_null_type: whenNobody === 1 || whenNobody === 2 ? whenNobody : 0,
        assigned: JSON.stringify(assigned),
      })
      return done('设置成功')
    },

    getPurchaseRuleNode: (call) => {
      const at = managedPlace(call)
      replacing(call, processAt(at))
      const sent = call.params.list<SavedNode>('rule_node_arr')
      // In the company's own rule all nodes have section 0. In a project a from_type of 2 gives
      // section 2, and anything else, a missing value included, gives 1.
      const section = (node: Sent<SavedNode>) => (at.projectId ? (Number(node.from_type) === 2 ? 2 : 1) : 0)
      const rule = purchaseRule(call.db, at)
      const nodes = nodesToStore(call.db, at.companyId, sent, section, rule?.nodes)
      // Checks the new nodes before they replace the old ones. While the rule is off, a process
      // without an approver may be saved.
      if (rule?.status === 1) requireApprover(nodes)
      changePurchaseRule(call.db, at, {
        nodes: JSON.stringify(nodes),
      })
      return done('保存成功')
    },
  },
}

/** As for applications: whoever runs a project department hears that its orders need another approver. */
function tellOfPurchaseGap(db: Database, departure: Departure): void {
  const { company_id } = departure
  // A bare project_id is true for anything but 0, so the company's own rule is passed over, as are
  // rules that are off.
  const rules = 'select project_id from purchase_rules where company_id = ? and project_id and status = 1'
  for (const { project_id } of db.all<{ project_id: number }>(rules, company_id)) {
    const place = { company_id, project_id }
    // The row is sure to be there, as its project id was just read from the same table.
    const rule = purchaseRule(db, { companyId: company_id, projectId: project_id })!
    // Departments whose process doesn't need another approver after this departure hear nothing.
    if (!needsApprover(db, departure, { ...rule, project_id })) continue
    tell(db, {
      kind: APPLICATION,
      title: '采购审批设置',
      id: applicationCalled(APPLICATION).id,
      place,
      name: APPLICATION,
      text: gapText(departure, APPLICATION),
      userIds: [whoRuns(db, place)],
    })
  }
}

/** The two parts of a rule have a page each, which change nothing of the other's. */
const processAt = ({ companyId, projectId }: Workspace) => `purchase process ${companyId} ${projectId}`
/**
 * Company and project are both part of the key, as in "purchase settings 3 0" for company 3
 * itself, so no two places share a state.
 */
const settingsAt = ({ companyId, projectId }: Workspace) => `purchase settings ${companyId} ${projectId}`

/** Without anybody to approve them, orders could neither be submitted nor taken. */
function requireApprover(nodes: StoredNode[]): void {
  // Nodes of type 0 are the ones that approve. An empty list, or one with other types alone, is
  // refused.
  if (!nodes.some(({ type }) => type === 0)) refuse('请先设置审批流程，再启用审批')
}

/** The place of the call, for those who run it or the application of purchase orders. */
function managedPlace(call: Call<keyof InWorkspace>): Workspace {
  const at = workspaceOf(call)
  const isManager = runs(at) || administered(call, at).includes(applicationCalled(APPLICATION).id)
  return isManager ? at : refuse('您暂无权限，请联系管理员')
}
