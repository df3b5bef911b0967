import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import type { ApprovalRule, RuleSetting } from '@/service/types/approvalRule'
import { useAnswer } from '@/service/useAnswer'
import { useSave } from '@/service/useSave'
import type { RuleOrigin } from './ruleOrigin'

/** The setting as it was before it is changed. */
const shownSetting = (rule: ApprovalRule, changed: RuleSetting): string =>
  'assign_user_id' in changed
    ? rule.assign_list.map(({ user_id }) => user_id).join()
    : String(rule[Object.keys(changed)[0] as 'status'])

/** The rule of a template for an origin. Each setting is saved at once; what is shown is what the service then has. */
export function useRule({ place }: RuleOrigin, template_id: Id) {
  const rule = useAnswer(() => $api.templateRuleInfo({ ...place, template_id, source: 0 }), { once: true })
  const { save } = useSave({ says: '', outdated: rule.load })
  async function set(operate_arr: RuleSetting) {
    const before = rule.answer.value && shownSetting(rule.answer.value, operate_arr)
    const change = { ...place, template_id, operate_arr, before }
    // It may be set though the answer got lost.
    if (!(await save($api.ruleOperation, change, rule.load))) await rule.load()
  }
  return { rule, set }
}
