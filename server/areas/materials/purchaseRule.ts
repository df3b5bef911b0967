/*
 * Keeps one approval rule for each pair of company and project and reads it back with its JSON
 * lists parsed. Until changePurchaseRule has made the row, purchaseRule gives undefined, and
 * callers bring their own defaults. A change sets just the columns it is handed, so the settings
 * and the nodes can be saved apart from each other.
 */
import type { PurchaseRule } from '../../../src/service/types/purchaseRule'
import type { Workspace } from '../../core/access'
import type { Database } from '../../core/database'
import { nextId } from '../../core/ids'
import type { StoredNode } from '../approvals/rules/rule'

/** How the purchase orders of a project department, or of the company itself, are approved. */
interface StoredRule extends Pick<PurchaseRule, 'status' | 'approver_null_type'> {
  id: number
  /** Who decides where nobody is found. */
  assigned: number[]
  nodes: StoredNode[]
}

type RulePlace = Pick<Workspace, 'companyId' | 'projectId'>

/**
 * The status of a rule that is not in force; 1 is the one that is. A new row starts with this.
 */
export const OFF = 2

/**
 * The unique pair is what lets purchaseRule expect a single row for a place.
 */
export const purchaseRuleTable = `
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
`

export function purchaseRule(db: Database, { companyId, projectId }: RulePlace): StoredRule | undefined {
  // Both lists arrive as JSON text and become arrays only in the returned object.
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

/**
 * Lists have to be passed as JSON text already, because the values are bound as they are.
 */
type Columns = Partial<Record<'status' | 'approver_null_type', number> & Record<'assigned' | 'nodes', string>>

/** Changes some columns of the rule, which begins with its first change. */
export function changePurchaseRule(db: Database, { companyId, projectId }: RulePlace, columns: Columns) {
  // The new row has nothing but its keys, and the rest comes from the table's defaults. Saving
  // nodes first therefore leaves a rule that is still OFF.
  if (!purchaseRule(db, { companyId, projectId })) {
    const first = 'insert into purchase_rules (id, company_id, project_id) values (?, ?, ?)'
    db.run(first, nextId(db), companyId, projectId)
  }
  for (const [name, value] of Object.entries(columns)) {
    // The column name becomes part of the SQL text and only the value is bound, so names have to
    // come from the code, as the Columns type demands.
    const update = `update purchase_rules set ${name} = ? where company_id = ? and project_id = ?`
    db.run(update, value, companyId, projectId)
  }
}
