import { handover } from '@/app/navigation/handover'
import type { UserId } from '@/service/types/personIds'

/** Who approves purchase orders where nobody is found to do it. */
export interface AssignedPerson {
  id: UserId
  name: string
}

export const assignedPerson = handover<AssignedPerson>('purchase_select_member')

/** Whether orders are to be approved, as it is set on the page below that of their process. */
export const purchaseStatus = handover<1 | 2>('purchaseapproverstatus')
