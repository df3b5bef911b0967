import { underVeil } from '@/platform/toast'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import type { RuleSetting } from '@/service/types/approvalRule'
import { useAnswer } from '@/service/useAnswer'
import { useSave } from '@/service/useSave'
import type { RuleOrigin } from './ruleOrigin'

/** The rule of a template for an origin. Each setting is saved at once; what is shown is what the service then has. */
export function useRule({ place }: RuleOrigin, template_id: Id) {
  const rule = useAnswer(() => $api.templateRuleInfo({ ...place, template_id, source: 0 }), { once: true })
  const { save } = useSave({ says: '' })
  const set = (operate_arr: RuleSetting) =>
    underVeil(save($api.ruleOperation, { ...place, template_id, operate_arr }, rule.load))
  return { rule, set }
}
