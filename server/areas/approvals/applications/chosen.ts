import type { ChosenNode } from '../../../../src/service/types/approvalRule'
import { sameId } from '../../../../src/service/reply'
import type { Place } from '../../../core/access'
import type { Database } from '../../../core/database'
import { idIn, type Sent } from '../../../core/params'
import { requireMembers } from '../../../core/people'
import { refuse } from '../../../core/reply'
import type { Process, ProcessNode } from '../rules/process'
import { rulesWhere } from '../rules/rule'
import { decidingOn } from '../rules/steps'

/** The nodes of a process with the people whom the applicant has chosen, as far as the rule leaves him a choice. */
export function nodesAsChosen(db: Database, place: Place, process: Process, chosen: Sent<ChosenNode>[]) {
  requireKnown(db, process, chosen)
  return process.nodes.map((node): ProcessNode => {
    const isOpen = node.type === 0 ? process.rule.is_countersign_auth : node.is_optional
    const sent = isOpen ? chosen.find(({ id }) => sameId(id, node.id))?.user_list : undefined
    if (!Array.isArray(sent)) return node
    const people = requireMembers(db, place.company_id, sent.map(idIn))
    if (node.type === 1 || people.length) return { ...node, people }
    // Nobody may be left out, but where the rule itself finds nobody.
    return decidingOn(db, place, node).length ? refuse(`请选择${node.name || '每个节点的'}审批人`) : node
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
