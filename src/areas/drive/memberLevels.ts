import { driveRights, levelOf, OWNS, type DriveMemberLevel } from '@/service/driveRights'
import type { DriveMember } from '@/service/types/drive'
import type { MemberRow } from '../members/memberRow'

/** What a member of a space or a folder can be allowed, with what it means. */
export const MEMBER_PERMISSIONS_LIST: { label: string; id: DriveMemberLevel; name: string }[] = [
  { label: '管理员', id: 1, name: '可修改空间的设置、成员权限' },
  { label: '可编辑', id: 2, name: '可上传、下载、更新文件' },
  { label: '仅下载', id: 3, name: '可下载、不可上传文件' },
]

/** The name of a level that can be chosen; empty for any other. */
export const FILTER_MEMBER = (level: unknown): string =>
  MEMBER_PERMISSIONS_LIST.find(({ id }) => id === level)?.label ?? ''

export const levelName = (level: DriveMemberLevel) => (level === OWNS ? '超级管理员' : FILTER_MEMBER(level))

/** Somebody in a space or a folder, or chosen for one. */
export interface SpaceMember extends MemberRow {
  level: DriveMemberLevel
}

export const toSpaceMember = ({
  id,
  user_id,
  username,
  avatar,
  about,
  get_dish_type,
}: DriveMember): SpaceMember => ({
  id,
  user_id,
  name: username,
  icon: avatar,
  about,
  level: levelOf(get_dish_type),
})

/** For `ChoicePage` and sheets on which a level is chosen. */
export const levelChoices = MEMBER_PERMISSIONS_LIST.map(({ id, label, name }) => ({
  value: id,
  label,
  note: name,
}))

/** People and their rights as the service takes them: two texts in one order. */
export const membersSent = (members: Pick<SpaceMember, 'user_id' | 'level'>[]) => ({
  user_ids: members.map(({ user_id }) => user_id).join(),
  types: members.map(({ level }) => driveRights[level]).join(),
})
