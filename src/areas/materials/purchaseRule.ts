import { handover } from '@/app/navigation/handover'
import { workspaceIds } from '@/app/session/workspace'
import { usePageQuery } from '@/platform/pageHooks'
import type { UserId } from '@/service/types/personIds'

/** Who approves purchase orders where nobody is found to do it. */
export interface AssignedPerson {
  id: UserId
  name: string
}

/**
 * Whose orders the pages of the rule are about: where the user is, unless the query names another project department, as
 * that of a message does.
 */
export function usePurchasePlace() {
  const { project_id = '' } = usePageQuery<'project_id'>()
  return { ...workspaceIds(), ...(project_id && { project_id }) }
}

export const assignedPerson = handover<AssignedPerson>('purchase_select_member')

/** Whether orders are to be approved, as it is set on the page below that of their process. */
export const purchaseStatus = handover<1 | 2>('purchaseapproverstatus')
