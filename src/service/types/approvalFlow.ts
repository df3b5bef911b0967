import type { Id } from '../reply'
import type { ApproverType, FlowSection } from './approvalRule'
import type { UserId } from './personIds'

/** 0 under way, 1 passed, 2 rejected, 3 handed over, 4 approvers added, 5 returned, 6 withdrawn. */
export type ApprovalStatus = 0 | 1 | 2 | 3 | 4 | 5 | 6

/** 1 agree, 2 reject, 3 hand over, 4 add approvers, 5 return; by the applicant: 6 withdraw, 7 urge. */
export type ApprovalAction = 1 | 2 | 3 | 4 | 5 | 6 | 7

/** A step of an application's process. */
export interface ApprovalNode {
  from_type: FlowSection
  /** 0 decides, 1 receives a copy. */
  type: 0 | 1
  name: string
  /** 1 for approvers who were added on the way. */
  add_type: 0 | 1
  status: ApprovalStatus
  /** 1 shows how far the node is. */
  is_show: 0 | 1
  /** How many have agreed, or read their copy, of how many. */
  yes_count: number
  count: number
  approver_type: ApproverType
  examine_user: NodeApprover[]
}

/** Somebody whom a decision passed to. */
interface FollowingApprover {
  user_id: UserId
  username: string
  avatar: string
  /** As in ApprovalStatus, with 1 agreed and 7 urged. */
  status: ApprovalStatus | 7
  /** Empty until the decision. */
  audit_time: string
  remark: string
  /** Stored addresses joined by commas. */
  file: string
}

export interface NodeApprover extends FollowingApprover {
  /** 0 where nobody was found. */
  user_id: UserId
  is_auto_consent: 0 | 1
  /** Approvers were added 1 before, 2 after this one, or whoever decides instead; 0 none. */
  add_examine_type: 0 | 1 | 2
  /** Who decides instead. */
  child: FollowingApprover[]
}

/** Where an application can be returned to: each list names the people of one step. */
export interface ReturnTargets {
  /** The step before. */
  up_examine_list: ReturnTarget[]
  /** The first step, unless it is the one before. */
  one_examine_list: ReturnTarget[]
}

export interface ReturnTarget {
  /** Goes back as `back_examine_id`. */
  id: Id
  username: string
  approver_type: ApproverType
}
