import type { Id } from '@/service/reply'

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
  auth?: string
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

/** A member as the service lists it. */
export interface MemberRecord {
  member_id?: Id
  id?: Id
  user_id: Id
  username: string
  avatar?: string
  mobile?: string
  job?: string
  auth?: string
  c_identity?: number | string
  p_identity?: number | string
  department?: { id: Id; name: string }[]
  group?: { id: Id; name: string }[]
}

/** The tag that tells a member's role; empty for the others. */
export function roleTag({ c_identity, p_identity }: Pick<MemberRecord, 'c_identity' | 'p_identity'>) {
  if (Number(c_identity) === 1) return { type_name: '企业超管', color: '#3F557C' }
  if (Number(c_identity) === 2) return { type_name: '管理员', color: '#155ddd' }
  if (Number(p_identity) === 1) return { type_name: '项目超管', color: '#0BAE0B' }
  return { type_name: '', color: '' }
}

export function toMemberRow(member: MemberRecord): MemberRow {
  const places = (member.department ?? member.group ?? []).map(({ name }) => name).join(',')
  return {
    id: member.member_id ?? member.id ?? member.user_id,
    user_id: member.user_id,
    name: member.username,
    icon: member.avatar,
    label: [member.job, places].filter(Boolean).join(' | '),
    mobile: member.mobile,
    auth: member.auth,
    c_identity: member.c_identity,
    p_identity: member.p_identity,
    ...roleTag(member),
  }
}
