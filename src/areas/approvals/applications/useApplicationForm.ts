import { nextTick, watch } from 'vue'
import { store } from '@/app/session/store'
import { useForm } from '@/components/page/useForm'
import { $api } from '@/service/api'
import { isOpenNode, withChoice } from '@/service/applicantChoice'
import { refusalToApply } from '@/service/applyRefusals'
import { requiredDetails } from '@/service/missingControl'
import { sameId, succeeded, type Id, type Reply } from '@/service/reply'
import type { ApprovalControl } from '@/service/types/approvalControl'
import type { ApprovalRule, ChosenNode, NodeMember, RuleNode } from '@/service/types/approvalRule'
import type { ApprovalTemplate } from '@/service/types/approvalTemplate'
import { flowSections } from '../flow/flowSections'
import { memberId } from '../flow/members'
import { carryOver } from './carryOver'
import { originPlace, type ApplicationOrigin } from './origin'

interface Read {
  template: ApprovalTemplate
  rule?: ApprovalRule
}

/**
 * A new application: the controls of its template, and the nodes that it will pass. It can begin with what an earlier one
 * holds. The process is that of the place for which it is made.
 */
export function useApplicationForm(
  template_id: Id,
  origin: Partial<ApplicationOrigin>,
  earlier: ApprovalControl[] = [],
) {
  async function read(): Promise<Reply<Read>> {
    const [template, rule] = await Promise.all([
      $api.templateInfo({ template_id }),
      $api.templateRuleInfo({ ...originPlace(origin), template_id, source: 1 }),
    ])
    // An answer that got lost is asked for again; without a process there is only what the service refuses.
    if (!template || !rule) return false
    if (!succeeded(template)) return template
    return { code: 1, data: { template: template.data, rule: succeeded(rule) ? rule.data : undefined } }
  }

  /** What was typed before a reload is shown all the same: he may need it elsewhere. */
  async function readFirst(): Promise<Reply<Read>> {
    const reply = await read()
    if (!succeeded(reply) || form.isResumed) return reply
    const { template, rule } = reply.data
    const msg = refusalToApply(template, rule, store.vuex_info.user_id)
    return msg ? { ...reply, code: 0, msg } : reply
  }

  // A detail that was sent without rows begins with an empty one again, from which all others are made.
  const begun = earlier.filter(({ type, content }) => type !== 'detail' || content.length)

  const toFields = ({ template: { name, label_list }, rule }: Read) => ({
    name,
    controls: carryOver(label_list, begun),
    required: requiredDetails(label_list),
    is_countersign_auth: rule?.is_countersign_auth ?? 0,
    nodes: rule?.rule_node_list ?? [],
  })

  const form = useForm({
    blank: {
      name: '',
      controls: [] as ApprovalControl[],
      required: [] as number[],
      is_countersign_auth: 0,
      nodes: [] as RuleNode[],
    },
    load: readFirst,
    toFields,
  })

  /** After a refusal: the template and its process as they are now, with all that was filled in and chosen. */
  async function renew() {
    const reply = await read()
    if (!succeeded(reply)) return
    const now = toFields(reply.data)
    Object.assign(form.fields, {
      ...now,
      controls: carryOver(now.controls, form.fields.controls),
      nodes: now.nodes.map((node) => {
        const own = form.fields.nodes.find(({ id }) => sameId(id, node.id))
        if (!own) return node
        const { approver_user_ids = '', user_list = [] } = own
        const idOf = (person: NodeMember) => String(memberId(person))
        return { ...node, user_list: withChoice(node.user_list ?? [], approver_user_ids, user_list, idOf) }
      }),
    })
  }

  // What formulas compute at once isn't the user's work.
  watch(form.stored.answer, () => form.isResumed || nextTick(form.settle), { flush: 'post' })

  /** Whether the applicant says who is on a node. */
  const { type } = originPlace(origin)
  const isOpen = (node: RuleNode) =>
    isOpenNode(node, { type, is_countersign_auth: form.fields.is_countersign_auth })

  /** The nodes as they are sent, in the order in which they are passed. */
  const chosenNodes = (): ChosenNode[] =>
    flowSections(form.fields.nodes).flatMap(({ template }) =>
      template.map((node) => ({ ...node, user_list: (node.user_list ?? []).map(memberId) })),
    )

  return { ...form, isOpen, chosenNodes, renew }
}
