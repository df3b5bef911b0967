import type { Id } from '@/service/reply'
import type { UserId } from '@/service/types/personIds'

/** One person in a member list. Pages may add fields of their own. */
export interface MemberRow {
  /** Member id. */
  id: Id
  user_id?: UserId
  name: string
  icon?: string
  avatar?: string
  /** The second line: job, departments or groups. */
  label?: string
  value?: string
  /** The role tag and its ground. */
  type_name?: string
  color?: string
  mobile?: string
  auth?: number | string
  c_identity?: number | string
  p_identity?: number | string
  /** Name prefix of a page slot that replaces the whole row. */
  slot?: string
  /** True removes the line under the row. */
  border?: boolean
  disabled?: boolean
  isCreatedItem?: boolean
  click?: () => void
}
