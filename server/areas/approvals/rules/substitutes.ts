import type { Place } from '../../../core/access'
import type { Database } from '../../../core/database'
import { whoRuns } from '../../../core/memberships'
import { membersAmong } from '../../../core/people'
import type { FlowSection } from '../../../../src/service/types/approvalRule'
import { companyOfTemplate } from '../templates/template'
import { ruleFor, type Rule } from './rule'

/** What a rule wants where nobody is found: 2 hands the decision to those assigned, anything else lets it pass. */
export type WhenNobody = Pick<Rule, 'approver_null_type' | 'assigned'>

/** For what never agrees to itself unless somebody has chosen that: whoever runs the place decides. */
export const whenNobodyIn = (rule?: WhenNobody): WhenNobody =>
  rule?.approver_null_type ? rule : { approver_null_type: 2, assigned: [] }

/** When those assigned have left as well, whoever runs the place decides. It never passes against the rule. */
export function substitutesFor(db: Database, place: Place, { approver_null_type, assigned }: WhenNobody) {
  if (approver_null_type !== 2) return []
  const members = membersAmong(db, place.company_id, assigned)
  return members.length ? members : [whoRuns(db, place)].filter(Boolean)
}

/** Where a section of a process belongs: the company's part is the company's matter in a project department too. */
export const partOf = (place: Place, section: FlowSection): Place =>
  section === 0 ? { ...place, project_id: 0 } : place

/** The same for a running application, by the rule that holds now for that section of its way. */
export function substitutesNow(
  db: Database,
  place: Place,
  templateId: number,
  section: FlowSection,
): number[] {
  const part = partOf(place, section)
  const origin = { type: place.project_id ? 2 : 1, project_id: part.project_id } as const
  const isKept = companyOfTemplate(db, templateId) === place.company_id
  return substitutesFor(db, part, whenNobodyIn(isKept ? ruleFor(db, templateId, origin) : undefined))
}
