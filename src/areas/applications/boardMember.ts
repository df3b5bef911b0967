import { handover } from '@/app/navigation/handover'
import type { MemberRow } from '@/areas/members/memberRow'
import type { BoardGroup } from '@/service/types/board'
import type { AccessLevel } from '@/service/types/member'

export interface BoardMember extends MemberRow {
  board_auth: AccessLevel
  visit_content: BoardGroup[]
}

/** Whose view of the boards is to be set. */
export const boardMember = handover<BoardMember>('viewInfo')
