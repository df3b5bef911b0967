import { store } from '@/app/session/store'
import type { Id } from '@/service/reply'
import type { RulePlace } from '@/service/types/approvalRule'
import { approvalPlace } from '../approvalPlace'

/** Where an application starts: the headquarters, or a project department by its name and id. */
export interface ApplicationOrigin {
  from: string
  id: Id
}

export const HEADQUARTERS = '企业总部'

/** Where the templates and rules for it are. On a project department's side that is always the department. */
export function originPlace({ from, id }: Partial<ApplicationOrigin>): RulePlace {
  const isHere = !id || from === HEADQUARTERS
  const place = isHere ? approvalPlace() : { company_id: store.company_id, project_id: id }
  // The service takes an application that names no project department for one of the headquarters.
  return { ...place, type: Number(place.project_id) ? 2 : 1 }
}
