/*
 * Translates the nodes of a rule between the app and the table. On the way in, nodesToStore brings
 * loosely typed input into fixed codes, checks the people and settles the ids; on the way out,
 * rulePeople replaces the ids of people with their names and faces.
 */
import type { NodeMember, RuleNode, SavedNode } from '../../../../src/service/types/approvalRule'
import type { Database } from '../../../core/database'
import { nextId } from '../../../core/ids'
import { idIn, idsIn, type Sent } from '../../../core/params'
import { refuse } from '../../../core/reply'
import { facesOf, membersAmong, requireMembers } from '../../../core/people'
import type { StoredNode } from './rule'

/** The nodes of an edited process. Those that it had before keep their ids; copied ones bring the ids of another rule. */
export function nodesToStore(
  db: Database,
  companyId: number,
  sent: Sent<SavedNode>[],
  sectionOf: (node: Sent<SavedNode>) => StoredNode['from_type'],
  before: StoredNode[] = [],
): StoredNode[] {
  const known = new Set(before.map(({ id }) => id))
  return sent.map((node) => {
    const type = Number(node.type) === 1 ? 1 : 0
    const people = requireMembers(db, companyId, idsIn(String(node.approver_user_ids ?? '')))
    // Only a node that decides needs somebody; one for copies may be empty.
    if (type === 0 && !people.length) refuse('审批人不能为空')
    // delete is true only the first time, so an id sent twice stays with the first node. With 5
    // and 6 before, the ids 5, 5, 9 become 5, new, new.
    const stays = known.delete(idIn(node.id))
    const id = stays ? idIn(node.id) : nextId(db)
    return { ...settingsOf(node), id, type, from_type: sectionOf(node), people }
  })
}

function settingsOf(node: Sent<SavedNode>) {
  // Anything but 1 or 2, NaN included, falls back to 0.
  const approver_type = Number(node.approver_type)
  return {
    ext_id: Number(node.ext_id) || 0,
    name: String(node.name ?? '').trim(),
    approver_type: approver_type === 1 || approver_type === 2 ? approver_type : 0,
    is_optional: Number(node.is_optional) ? 1 : 0,
    is_apply_send: Number(node.is_apply_send) ? 1 : 0,
  } as const
}

/** The people and the nodes of a rule as the app reads them, without those who have left. */
export function rulePeople(
  db: Database,
  companyId: number,
  rule: Record<'assigned' | 'applicants', number[]>,
  nodes: StoredNode[],
) {
  // All ids are looked up together, and members below then picks from the result, dropping whoever
  // has no face there.
  const ids = [...rule.assigned, ...rule.applicants, ...nodes.flatMap(({ people }) => people)]
  const faces = facesOf(db, membersAmong(db, companyId, ids))
  const members = (ids: number[]): NodeMember[] => ids.flatMap((id) => faces.get(id) ?? [])
  return {
    assign_list: members(rule.assigned).map(({ id, username }) => ({
      user_id: id!,
      assign_username: username,
    })),
    user_list: members(rule.applicants),
    rule_node_list: nodes.map(({ people, ...node }): RuleNode => ({ ...node, user_list: members(people) })),
  }
}
