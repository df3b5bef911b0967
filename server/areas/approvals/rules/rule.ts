import type { ApprovalRule, RuleNode } from '../../../../src/service/types/approvalRule'
import type { Database } from '../../../core/database'
import type { Call } from '../../../core/family'
import { insert } from '../../../core/insert'

/** Where the applications start for which a rule holds: see RulePlace of the app. */
export interface Origin {
  type: 1 | 2
  project_id: number
}

/** A node with the ids of its people. */
export interface StoredNode extends Omit<RuleNode, 'id' | 'user_list' | 'from_type'> {
  id: number
  from_type: NonNullable<RuleNode['from_type']>
  people: number[]
}

type Settings = Pick<
  ApprovalRule,
  'status' | 'is_countersign_auth' | 'is_opinion' | 'approver_null_type' | 'apply_type' | 'node_two_status'
>

export interface Rule extends Settings, Origin {
  id: number
  template_id: number
  /** Who decides where nobody is found. */
  assigned: number[]
  applicants: number[]
  nodes: StoredNode[]
}

type Row = Settings & Origin & Record<'assigned' | 'applicants' | 'nodes', string>

export const ruleTable = `
  create table if not exists approval_rules (
    id integer primary key,
    template_id integer not null references approval_templates on delete cascade,
    -- 1 headquarters; 2 project departments: the part of one, or with the project 0 the company's part for all.
    type integer not null,
    project_id integer not null default 0,
    status integer not null default 0,
    is_countersign_auth integer not null default 0,
    is_opinion integer not null default 0,
    approver_null_type integer not null default 0,
    apply_type integer not null default 1,
    node_two_status integer not null default 0,
    -- Lists in JSON: ids of people, and the nodes.
    assigned text not null default '[]',
    applicants text not null default '[]',
    nodes text not null default '[]',
    unique (template_id, type, project_id)
  );
  create trigger if not exists rules_of_dissolved_project after delete on projects begin
    delete from approval_rules where project_id = old.id;
  end;
`

/** Rules of a company's templates, by a condition on the rules r and the templates t. */
export function rulesWhere(db: Database, condition: string, ...values: number[]): Rule[] {
  return db
    .all<Row & { id: number; template_id: number }>(
      `select r.* from approval_rules r join approval_templates t on t.id = r.template_id where ${condition}`,
      ...values,
    )
    .map(({ assigned, applicants, nodes, ...rule }) => ({
      ...rule,
      assigned: JSON.parse(assigned) as number[],
      applicants: JSON.parse(applicants) as number[],
      nodes: JSON.parse(nodes) as StoredNode[],
    }))
}

/** The rule of a template for an origin. A department that has changed nothing yet goes by what the company has set. */
export function ruleFor(db: Database, templateId: number, { type, project_id }: Origin): Rule {
  const [nearest] = rulesWhere(
    db,
    't.id = ? and r.type = ? and r.project_id in (0, ?) order by r.project_id desc',
    templateId,
    type,
    project_id,
  )
  if (nearest?.project_id === project_id) return nearest
  const { status, is_countersign_auth, apply_type, applicants } = nearest ?? blank
  return {
    ...blank,
    ...{ type, project_id, template_id: templateId },
    ...{ status, is_countersign_auth, apply_type, applicants },
  }
}

const blank: Omit<Rule, keyof Origin | 'template_id'> = {
  id: 0,
  status: 0,
  is_countersign_auth: 0,
  is_opinion: 0,
  approver_null_type: 0,
  apply_type: 1,
  node_two_status: 0,
  assigned: [],
  applicants: [],
  nodes: [],
}

/** The same to be changed: from now on it is the origin's own. */
export function ownRule(db: Database, templateId: number, origin: Origin): Rule {
  const rule = ruleFor(db, templateId, origin)
  if (rule.id) return rule
  const { status, is_countersign_auth, apply_type, applicants } = rule
  const id = insert(db, 'approval_rules', {
    template_id: templateId,
    ...origin,
    ...{ status, is_countersign_auth, apply_type },
    applicants: JSON.stringify(applicants),
  })
  return { ...rule, id }
}

export function originIn({ params }: Call<'type' | 'project_id'>): Origin {
  return params.number('type') === 2
    ? { type: 2, project_id: params.id('project_id') }
    : { type: 1, project_id: 0 }
}
