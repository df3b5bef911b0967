import type { UserId } from '@/service/types/personIds'
import type { NodeMember } from '@/service/types/approvalRule'

/** Of somebody from the service, or from the member picker. */
export const memberId = ({ user_id, id }: NodeMember): UserId => (user_id ?? id)!

export const idsOf = (members: NodeMember[] = []): string => members.map(memberId).join(',')
