import { store } from '@/app/session/store'
import type { Id } from '@/service/reply'
import type { RulePlace } from '@/service/types/approvalRule'
import { templatePlace } from '../approvalPlace'

/** Where an application starts: the headquarters, or a project department by its name and id. */
export interface ApplicationOrigin {
  from: string
  id: Id
}

export const HEADQUARTERS = '企业总部'

/** Where the templates and rules for it are. On a project department's side that is always the department. */
export function originPlace({ from, id }: Partial<ApplicationOrigin>): RulePlace {
  const isHere = !id || from === HEADQUARTERS
  return isHere ? templatePlace() : { company_id: store.company_id, project_id: id, type: 2 }
}
