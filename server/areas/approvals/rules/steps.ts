import type { Place } from '../../../core/access'
import type { Database } from '../../../core/database'
import { membersAmong } from '../../../core/people'
import { NOBODY, personOf, type Step } from '../flow/flow'
import type { ProcessNode } from './process'
import { partOf, substitutesFor } from './substitutes'

/** Who decides on a node of a rule: those wanted there, as far as they belong to the company, or their substitutes. */
export function decidingOn(
  db: Database,
  place: Place,
  { people, whenNobody, from_type }: Pick<ProcessNode, 'people' | 'whenNobody' | 'from_type'>,
): number[] {
  const members = membersAmong(db, place.company_id, people)
  return members.length ? members : substitutesFor(db, partOf(place, from_type), whenNobody)
}

/** A node of a rule as a step of a flow. A copy for nobody is none; a decision for nobody passes by itself. */
export function stepsFor(
  db: Database,
  place: Place,
  node: ProcessNode,
  applicant: number,
): Omit<Step, 'id' | 'add_type'>[] {
  const { type, name, from_type, approver_type, is_apply_send } = node
  const people =
    type === 0
      ? decidingOn(db, place, node)
      : membersAmong(db, place.company_id, is_apply_send ? [...node.people, applicant] : node.people)
  if (type === 1 && !people.length) return []
  const ids = people.length ? people : [NOBODY]
  return [{ type, name, from_type, approver_type, people: ids.map(personOf) }]
}
