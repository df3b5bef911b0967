import type { Database } from '../../../core/database'
import { membersAmong } from '../../../core/people'
import { NOBODY, personOf, type Step } from '../flow/flow'
import type { ProcessNode } from './process'

/** A node of a rule as a step of a flow: the people wanted there, as far as they belong to the company. A copy for nobody is none. */
export function stepsFor(
  db: Database,
  companyId: number,
  { type, name, from_type, approver_type, is_apply_send, substitutes }: ProcessNode,
  wanted: number[],
  applicant: number,
): Omit<Step, 'id' | 'add_type'>[] {
  const members = (ids: number[]) => membersAmong(db, companyId, ids)
  const found = members(is_apply_send ? [...wanted, applicant] : wanted)
  if (type === 1 && !found.length) return []
  const people = [found, members(substitutes), [NOBODY]].find((ids) => ids.length)!
  return [{ type, name, from_type, approver_type, people: people.map(personOf) }]
}
