import { handover } from '@/app/navigation/handover'
import type { LinkedApplication } from '@/service/types/approvalControl'

/** Earlier applications for a control, chosen on `pages/approve/approval/applyCheck`. */
export const linkedApplications = handover<LinkedApplication[]>('linked_applications')
