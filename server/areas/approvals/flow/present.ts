/*
 * Collects everybody named in a flow and looks up together who belongs to the company, so
 * isPresent answers from a set.
 */
import type { Database } from '../../../core/database'
import { membersAmong } from '../../../core/people'
import type { Company } from './absent'
import { deciders, NOBODY, type Flow } from './flow'

/** The company as a flow in it needs to know it. */
export function companyAround(
  db: Database,
  companyId: number,
  flow: Flow,
  substitutesOn: Company['substitutesOn'],
): Company {
  // deciders gives only the ends of a hand-over chain, so the person first asked is added.
  const people = flow.steps.flatMap((step) => step.people.flatMap((one) => [one, ...deciders(one)]))
  const ids = people.map(({ user_id }) => user_id)
  const members = new Set(membersAmong(db, companyId, ids))
  return { isPresent: (userId) => userId === NOBODY || members.has(userId), substitutesOn }
}
