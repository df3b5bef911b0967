import { sameId } from './reply'
import type { ApprovalRule } from './types/approvalRule'
import type { ApprovalTemplate } from './types/approvalTemplate'
import type { UserId } from './types/personIds'

/** Why the service takes no application of a template. */
export const applyRefusals = {
  stopped: '该模板已停用',
  ruleOff: '该模板的审批规则未生效，请联系管理员',
  notForHim: '您暂无权限发起该审批',
}

/** The same before anything is filled in, from what it answers on the template and on its rule; empty for whoever may apply. */
export function refusalToApply(
  { status }: Pick<ApprovalTemplate, 'status'>,
  rule: ApprovalRule | undefined,
  userId: UserId | undefined,
): string {
  if (!Number(status)) return applyRefusals.stopped
  if (!rule) return ''
  const isOn = Number(rule.status) && rule.rule_node_list.some(({ type }) => Number(type) === 0)
  if (!isOn) return applyRefusals.ruleOff
  const isForHim = Number(rule.apply_type) !== 2 || rule.user_list.some(({ id }) => sameId(id, userId))
  return isForHim ? '' : applyRefusals.notForHim
}
