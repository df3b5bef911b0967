import type { Database } from '../../../core/database'
import { membersAmong } from '../../../core/people'
import type { Company } from './absent'
import { deciders, NOBODY, type Flow } from './flow'

/** The company as the flow needs to know it. */
export function companyAround(
  db: Database,
  companyId: number,
  flow: Flow,
  substitutesOn: Company['substitutesOn'],
): Company {
  const people = flow.steps.flatMap((step) => step.people.flatMap((one) => [one, ...deciders(one)]))
  const members = new Set(
    membersAmong(
      db,
      companyId,
      people.map(({ user_id }) => user_id),
    ),
  )
  return { isPresent: (userId) => userId === NOBODY || members.has(userId), substitutesOn }
}

/** In SQL: whether the flow in a row of this name has people who don't belong to its company. */
export const namesAbsent = (row: string): string => `exists (
  select 1 from json_tree(${row}.flow) p where p.key = 'user_id' and p.value > 0 and not exists
    (select 1 from company_members where company_id = ${row}.company_id and user_id = p.value))`
