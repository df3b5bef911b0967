import type { Database } from '../../../core/database'
import { rulesWhere, type Origin, type Rule, type StoredNode } from './rule'
import type { WhenNobody } from './substitutes'

export interface ProcessNode extends StoredNode {
  whenNobody: WhenNobody
}

/** What an application passes that starts at an origin. */
export interface Process {
  /** The rule of the origin itself. */
  rule: Rule
  nodes: ProcessNode[]
  is_opinion: 0 | 1
}

/** The processes of a company's templates, or of one of them, by the templates' ids. Only those that can be applied for. */
export function processesAt(db: Database, companyId: number, origin: Origin, templateId = 0) {
  const { type, project_id } = origin
  const rules = rulesWhere(
    db,
    't.company_id = ? and r.type = ? and r.project_id in (0, ?) and ? in (0, t.id)',
    companyId,
    type,
    project_id,
    templateId,
  )
  const own = rules.filter((rule) => rule.project_id === project_id)
  const hasOwn = new Set(own.map(({ template_id }) => template_id))
  // A department that hasn't looked at its rule yet follows the company's.
  const followed = rules.filter(({ template_id }) => !hasOwn.has(template_id))
  const processes = [...own, ...followed]
    .filter(({ status }) => status)
    .map((rule) => processOf(rule, companyPart(rules, rule)))
  return new Map(
    processes
      .filter(({ nodes }) => nodes.some((node) => node.type === 0))
      .map((process) => [process.rule.template_id, process]),
  )
}

/** The company's part in the process of a project department. */
const companyPart = (rules: Rule[], { template_id, project_id }: Rule) =>
  project_id
    ? rules.find((rule) => rule.template_id === template_id && !rule.project_id && rule.status)
    : undefined

/** The project department decides first, then the company; copies of what has passed come last. */
export function processOf(rule: Rule, company?: Rule): Process {
  const own = nodesOf(rule)
  return {
    rule,
    nodes: [
      ...own.filter(({ from_type }) => from_type !== 2),
      ...(company ? nodesOf(company) : []),
      ...own.filter(({ from_type }) => from_type === 2),
    ],
    is_opinion: rule.is_opinion || company?.is_opinion || 0,
  }
}

const nodesOf = ({ nodes, approver_null_type, assigned }: Rule): ProcessNode[] =>
  nodes.map((node) => ({ ...node, whenNobody: { approver_null_type, assigned } }))

export const mayApply = ({ rule: { apply_type, applicants } }: Process, userId: number): boolean =>
  apply_type !== 2 || applicants.includes(userId)
