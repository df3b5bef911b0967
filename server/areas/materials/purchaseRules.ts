import type { SavedNode } from '../../../src/service/types/approvalRule'
import type { InWorkspace } from '../../../src/service/types/place'
import type { PurchaseRule, PurchaseRuleSettings } from '../../../src/service/types/purchaseRule'
import { workspaceOf, type Workspace } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call, Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { idsIn, readJson, type Sent } from '../../core/params'
import { done, refuse } from '../../core/reply'
import { administered, runs } from '../applications/managed'
import { membersAmong } from '../../core/people'
import { nodesToStore, rulePeople } from '../approvals/rules/nodes'
import type { StoredNode } from '../approvals/rules/rule'

/** How the purchase orders of a project department, or of the company itself, are approved. */
interface StoredRule extends Pick<PurchaseRule, 'status' | 'approver_null_type'> {
  id: number
  /** Who decides where nobody is found. */
  assigned: number[]
  nodes: StoredNode[]
}

type RulePlace = Pick<Workspace, 'companyId' | 'projectId'>

const OFF = 2

export const purchaseRulesFamily: Family = {
  tables: `
    create table if not exists purchase_rules (
      id integer primary key,
      company_id integer not null references companies on delete cascade,
      project_id integer not null default 0,
      status integer not null default ${OFF},
      approver_null_type integer not null default 0,
      -- Lists in JSON: ids of people, and the nodes.
      assigned text not null default '[]',
      nodes text not null default '[]',
      unique (company_id, project_id)
    );
  `,
  operations: {
    getPurchaseTemplateRuleInfo: (call): PurchaseRule => {
      const at = managedPlace(call)
      const rule = purchaseRule(call.db, at)
      return {
        id: rule?.id ?? '',
        status: rule?.status ?? OFF,
        approver_null_type: rule?.approver_null_type ?? 0,
        is_countersign_auth: 0,
        is_opinion: 0,
        apply_type: 1,
        // Only a project department tells people afterwards.
        node_two_status: at.projectId ? 1 : 0,
        ...rulePeople(call.db, { assigned: rule?.assigned ?? [], applicants: [] }, rule?.nodes ?? []),
      }
    },

    getPurchaseRuleOperation: (call) => {
      const at = managedPlace(call)
      const sent = (readJson(call.params.text('operate_arr')) ?? {}) as Sent<PurchaseRuleSettings>
      const assigned = membersAmong(call.db, at.companyId, idsIn(String(sent.assign_user_id ?? '')))
      const whenNobody = Number(sent.approver_null_type)
      if (whenNobody === 2 && !assigned.length) refuse('请选择指定人员')
      changePurchaseRule(call.db, at, {
        status: Number(sent.status) === 1 ? 1 : OFF,
        approver_null_type: whenNobody === 1 || whenNobody === 2 ? whenNobody : 0,
        assigned: JSON.stringify(assigned),
      })
      return done('设置成功')
    },

    getPurchaseRuleNode: (call) => {
      const at = managedPlace(call)
      const sent = call.params.list<SavedNode>('rule_node_arr')
      const section = (node: Sent<SavedNode>) => (at.projectId ? (Number(node.from_type) === 2 ? 2 : 1) : 0)
      changePurchaseRule(call.db, at, {
        nodes: JSON.stringify(nodesToStore(call.db, at.companyId, sent, section)),
      })
      return done('保存成功')
    },
  },
}

/** The place of the call, for those who run it or the application of purchase orders. */
function managedPlace(call: Call<keyof InWorkspace>): Workspace {
  const at = workspaceOf(call)
  const application = call.db.get<{ id: number }>(
    "select id from applications where company_id = 0 and title = '采购订单'",
  )
  const isManager = runs(at) || administered(call, at).some((id) => id === application?.id)
  return isManager ? at : refuse('您暂无权限，请联系管理员')
}

export function purchaseRule(db: Database, { companyId, projectId }: RulePlace): StoredRule | undefined {
  const row = db.get<Omit<StoredRule, 'assigned' | 'nodes'> & Record<'assigned' | 'nodes', string>>(
    `select id, status, approver_null_type, assigned, nodes from purchase_rules
     where company_id = ? and project_id = ?`,
    companyId,
    projectId,
  )
  return (
    row && {
      ...row,
      assigned: JSON.parse(row.assigned) as number[],
      nodes: JSON.parse(row.nodes) as StoredNode[],
    }
  )
}

type Columns = Partial<Record<'status' | 'approver_null_type', number> & Record<'assigned' | 'nodes', string>>

/** Changes some columns of the rule, which begins with its first change. */
export function changePurchaseRule(db: Database, { companyId, projectId }: RulePlace, columns: Columns) {
  if (!purchaseRule(db, { companyId, projectId })) {
    const first = 'insert into purchase_rules (id, company_id, project_id) values (?, ?, ?)'
    db.run(first, nextId(db), companyId, projectId)
  }
  for (const [name, value] of Object.entries(columns)) {
    const update = `update purchase_rules set ${name} = ? where company_id = ? and project_id = ?`
    db.run(update, value, companyId, projectId)
  }
}
