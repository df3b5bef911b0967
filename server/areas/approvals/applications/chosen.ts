import type { ChosenNode } from '../../../../src/service/types/approvalRule'
import { isOpenNode, withChoice } from '../../../../src/service/applicantChoice'
import { sameId } from '../../../../src/service/reply'
import type { Place } from '../../../core/access'
import type { Database } from '../../../core/database'
import { idIn, type Sent } from '../../../core/params'
import { membersAmong, requireMembers } from '../../../core/people'
import { refuse } from '../../../core/reply'
import type { Process, ProcessNode } from '../rules/process'
import { rulesWhere } from '../rules/rule'
import { decidingOn } from '../rules/steps'

/** The nodes of a process with the people whom the applicant has chosen, as far as the rule leaves him a choice. */
export function nodesAsChosen(db: Database, place: Place, process: Process, chosen: Sent<ChosenNode>[]) {
  requireKnown(db, process, chosen)
  return process.nodes.map((node): ProcessNode => {
    const choice = isOpenNode(node, process.rule) && chosen.find(({ id }) => sameId(id, node.id))
    if (!choice || !Array.isArray(choice.user_list)) return node
    const now =
      node.type === 0 ? decidingOn(db, place, node) : membersAmong(db, place.company_id, node.people)
    const { approver_user_ids: before } = choice
    const sent = choice.user_list.map(idIn)
    const wanted = typeof before === 'string' ? withChoice(now, before, sent, String) : sent
    const people = requireMembers(db, place.company_id, wanted)
    if (node.type === 1 || people.length) return { ...node, people }
    // Nobody may be left out, but where the rule itself finds nobody.
    return now.length ? refuse(`请选择${node.name || '每个节点的'}审批人`) : node
  })
}

/** What was chosen for a node that the rule no longer has would be lost without a word. */
function requireKnown(db: Database, { nodes, rule }: Process, chosen: Sent<ChosenNode>[]): void {
  const known = new Set(nodes.map(({ id }) => id))
  const unknown = chosen.map(({ id }) => idIn(id)).filter((id) => id && !known.has(id))
  if (!unknown.length) return
  // For a project department the form may show the process of the headquarters.
  const others = rulesWhere(db, 't.id = ?', rule.template_id).flatMap((other) => other.nodes)
  if (unknown.some((id) => !others.some((node) => node.id === id))) {
    refuse('审批流程已变化，请核对审批人后重新提交')
  }
}
