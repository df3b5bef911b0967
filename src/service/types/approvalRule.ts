import type { Id } from '../reply'
import type { UserId } from './personIds'
import type { InWorkspace } from './place'

/** How several people decide: one for all, all together, one after the other. */
export type ApproverType = 0 | 1 | 2

/** The section of a process. An application passes 1 (project department), 0 (company), 2 (copies afterwards). */
export type FlowSection = 0 | 1 | 2

/** Somebody on a node: with `id` from the service, with `user_id` from the member picker. */
export interface NodeMember {
  id?: UserId
  user_id?: UserId
  username: string
  avatar: string
}

interface NodeSettings {
  /** Absent on a node that hasn't been saved. */
  id?: Id
  /** The editor's own number of the node. */
  ext_id: number
  /** 0 decides, 1 receives a copy. */
  type: 0 | 1
  name: string
  approver_type: ApproverType
  /** 1 lets the applicant choose who receives a copy. */
  is_optional: 0 | 1
  /** 1 sends the applicant a copy too. */
  is_apply_send?: 0 | 1
  from_type?: FlowSection
}

export interface RuleNode extends NodeSettings {
  /** Absent where the applicant chooses the people. */
  user_list?: NodeMember[]
  /** Whom the rule names for an application, joined by commas. It goes along with whom the applicant makes of them. */
  approver_user_ids?: string
}

/** A node as the editor saves it. */
export interface SavedNode extends NodeSettings {
  /** Joined by commas. */
  approver_user_ids: string
  user_list: null
}

/** A node as an application is sent with it. */
export interface ChosenNode extends Omit<RuleNode, 'user_list'> {
  user_list: UserId[]
}

/** How the applications of a template pass, for one place from which they start. */
export interface ApprovalRule {
  id: Id
  status: 0 | 1
  /** 1 lets people be added to the process of an application. */
  is_countersign_auth: 0 | 1
  /** 1 asks for an opinion with each decision. */
  is_opinion: 0 | 1
  /** Where nobody is found to decide: 1 it passes, 2 the assigned people decide; 0 not chosen yet, as 1. */
  approver_null_type: 0 | 1 | 2
  assign_list: { user_id: UserId; assign_username: string }[]
  /** Who may apply: 1 everybody, 2 those in `user_list`. */
  apply_type: 1 | 2
  user_list: NodeMember[]
  /** 1 sends copies once an application of a project department has passed. */
  node_two_status: 0 | 1
  rule_node_list: RuleNode[]
}

/**
 * Which of a template's rules is meant: type 1 without a project for the headquarters; type 2 for project departments,
 * with a project for its own part and without one for the company's.
 */
export interface RulePlace extends InWorkspace {
  type: 1 | 2
}

/** One setting of a rule. */
export type RuleSetting =
  | { status: 0 | 1 }
  | { is_countersign_auth: 0 | 1 }
  | { is_opinion: 0 | 1 }
  | { approver_null_type: 1 | 2 }
  /** Joined by commas. */
  | { assign_user_id: string }
