import type { Id } from '@/service/reply'
import type { MemberRecord } from '@/service/types/member'

/** One person in a member list. Pages may add fields of their own. */
export interface MemberRow {
  /** Member id. */
  id: Id
  user_id?: Id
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

/** The tag that tells a member's role; empty for the others. */
export function roleTag({ c_identity, p_identity }: Pick<MemberRow, 'c_identity' | 'p_identity'>) {
  if (Number(c_identity) === 1) return { type_name: '企业超管', color: '#3F557C' }
  if (Number(c_identity) === 2) return { type_name: '管理员', color: '#155ddd' }
  if (Number(p_identity) === 1) return { type_name: '项目超管', color: '#0BAE0B' }
  return { type_name: '', color: '' }
}

/** A project department's members are told by their groups, those of the company by their departments. */
export function toMemberRow(member: MemberRecord & { group_list?: { name: string }[] }): MemberRow {
  const { member_id, user_id, username, avatar, job, mobile, auth, c_identity, p_identity } = member
  const places = member.group_list?.map(({ name }) => name) ?? member.department_list
  return {
    id: member_id,
    user_id,
    name: username,
    icon: avatar || '/static/app/avatar.svg',
    label: [job, places.join(',')].filter(Boolean).join(' | '),
    mobile,
    auth,
    c_identity,
    p_identity,
    ...roleTag(member),
  }
}
