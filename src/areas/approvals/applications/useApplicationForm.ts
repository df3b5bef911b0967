import { nextTick, watch } from 'vue'
import { useForm } from '@/components/page/useForm'
import { $api } from '@/service/api'
import { succeeded, type Id } from '@/service/reply'
import type { ApprovalControl } from '@/service/types/approvalControl'
import type { ChosenNode, RuleNode } from '@/service/types/approvalRule'
import { flowSections } from '../flow/flowSections'
import { memberId } from '../flow/members'
import { originPlace, type ApplicationOrigin } from './origin'
import { requiredDetails } from './missingControl'

/**
 * A new application: the controls of its template, and the nodes that it will pass. It can begin with what an earlier one
 * holds. The process is that of the place for which it is made.
 */
export function useApplicationForm(
  template_id: Id,
  origin: Partial<ApplicationOrigin>,
  earlier?: ApprovalControl[],
) {
  const form = useForm({
    blank: {
      name: '',
      controls: [] as ApprovalControl[],
      required: [] as number[],
      is_countersign_auth: 0,
      nodes: [] as RuleNode[],
    },
    async load() {
      const [template, rule] = await Promise.all([
        $api.templateInfo({ template_id }),
        $api.templateRuleInfo({ ...originPlace(origin), template_id, source: 1 }),
      ])
      if (!succeeded(template)) return template
      return { code: 1, data: { template: template.data, rule: succeeded(rule) ? rule.data : undefined } }
    },
    toFields: ({ template: { name, label_list }, rule }) => ({
      name,
      controls: earlier ?? label_list,
      required: requiredDetails(label_list),
      is_countersign_auth: rule?.is_countersign_auth ?? 0,
      nodes: rule?.rule_node_list ?? [],
    }),
  })

  // What formulas compute at once isn't the user's work.
  watch(form.stored.answer, () => nextTick(form.settle), { flush: 'post' })

  /** Whether the applicant says who is on a node. */
  const isOpen = ({ type, is_optional }: RuleNode) =>
    Boolean(Number(type === 0 ? form.fields.is_countersign_auth : is_optional))

  /** The nodes as they are sent, in the order in which they are passed. */
  const chosenNodes = (): ChosenNode[] =>
    flowSections(form.fields.nodes).flatMap(({ template }) =>
      template.map((node) => ({ ...node, user_list: (node.user_list ?? []).map(memberId) })),
    )

  return { ...form, isOpen, chosenNodes }
}
