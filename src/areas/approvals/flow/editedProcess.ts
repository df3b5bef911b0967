import type { ApprovalRule, RuleNode, SavedNode } from '@/service/types/approvalRule'
import { idsOf } from './members'

/** What the rules of all kinds have in common; whether one is on is nothing to its editor. */
export type ProcessRule = Omit<ApprovalRule, 'status'>

/** A rule whose process is being edited. */
interface EditedProcess {
  /** With the nodes in their order, but for the one below. */
  rule: ProcessRule
  /** Who gets a copy of what has passed in a project department. */
  afterwards: RuleNode
}

export const newNode = (nodes: RuleNode[] = []): RuleNode => ({
  ext_id: (nodes.at(-1)?.ext_id ?? 0) + 1,
  type: 0,
  name: '',
  user_list: [],
  approver_type: 0,
  is_optional: 0,
})

export const emptyProcess = (): EditedProcess => ({
  rule: {
    id: '',
    is_countersign_auth: 0,
    is_opinion: 0,
    approver_null_type: 0,
    assign_list: [],
    apply_type: 1,
    user_list: [],
    node_two_status: 0,
    rule_node_list: [],
  },
  afterwards: { ...newNode(), is_apply_send: 0 },
})

export function toEdit(rule: ProcessRule): EditedProcess {
  const afterwards = rule.rule_node_list.find(({ from_type }) => from_type === 2)
  return {
    rule: {
      ...rule,
      apply_type: rule.apply_type === 2 ? 2 : 1,
      rule_node_list: rule.rule_node_list.filter((node) => node !== afterwards),
    },
    afterwards: afterwards ?? emptyProcess().afterwards,
  }
}

/** Takes over the nodes of another template; all else stays. */
export function copyNodes(edited: EditedProcess, from: ProcessRule) {
  const { rule, afterwards } = toEdit(from)
  edited.rule.rule_node_list = rule.rule_node_list
  if (from.rule_node_list.some(({ from_type }) => from_type === 2)) edited.afterwards = afterwards
}

/** Swaps a node with the one before or after it; at the ends nothing happens. */
export function moveNode(nodes: RuleNode[], place: number, distance: 1 | -1) {
  const target = place + distance
  if (target in nodes) nodes.splice(target, 0, ...nodes.splice(place, 1))
}

export const lacksApprovers = (nodes: RuleNode[]): boolean =>
  nodes.some(({ type, user_list }) => type === 0 && !user_list?.length)

/** The nodes as they are sent, for a project department or for the company. */
export function toSave({ rule, afterwards }: EditedProcess, inProject: boolean): SavedNode[] {
  const saved = (node: RuleNode): SavedNode => ({
    ...node,
    from_type: inProject ? 1 : 0,
    approver_user_ids: idsOf(node.user_list),
    user_list: null,
  })
  const nodes = rule.rule_node_list.map(saved)
  return rule.node_two_status === 1 ? [...nodes, { ...saved(afterwards), type: 1, from_type: 2 }] : nodes
}
