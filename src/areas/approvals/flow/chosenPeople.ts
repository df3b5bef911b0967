import { handover } from '@/app/navigation/handover'
import type { NodeMember } from '@/service/types/approvalRule'

/**
 * The people of a step, or those to whom a decision goes. They are chosen on
 * `pages/approve/approve_rule/check_member/check_member`, whose title is the `name` in its query:
 *
 *     const askPeople = useHandover(chosenPeople, (people) => (node.user_list = people))
 *     askPeople('pages/approve/approve_rule/check_member/check_member', { name: '选择转审人' }, node.user_list)
 */
export const chosenPeople = handover<NodeMember[]>('user_list')
