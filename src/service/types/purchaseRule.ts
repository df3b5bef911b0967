import type { ApprovalRule } from './approvalRule'
import type { UserId } from './personIds'

/** How the purchase orders of a place are approved. Its id is empty until somebody sets it up. */
export interface PurchaseRule extends Omit<ApprovalRule, 'status'> {
  /** 1 on, 2 off. */
  status: 1 | 2
}

export interface PurchaseRuleSettings extends Pick<PurchaseRule, 'status' | 'approver_null_type'> {
  /** Who decides where nobody is found. */
  assign_user_id: UserId
}
