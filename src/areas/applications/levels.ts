import type { DriveLevel } from '@/service/types/application'
import type { AccessLevel } from '@/service/types/member'

/** One step of rights that build on each other, with the codes that it adds. */
export interface LevelStep {
  /** A step without a name isn't offered by itself. */
  label: string
  codes: string
}

const steps = (...entries: [label: string, codes: string][]): LevelStep[] =>
  entries.map(([label, codes]) => ({ label, codes }))

/** On an application of the company. */
export const companySteps = steps(['查看', '0,1'], ['新增', '2'], ['修改', '3'], ['删除', '4'])

/** The same where a member's rights are set: looking there doesn't include citing. */
export const companyMemberSteps = steps(['查看', '0'], ['', '1'], ['新增', '2'], ['修改', '3'], ['删除', '4'])

/** On an application of a project department. Pages differ in what they call the second step. */
export const projectSteps = (adding: '新增' | '增加') =>
  steps(['查看', '2'], [adding, '0'], ['修改', '3,5'], ['删除', '1,4'])

/** On an application that is a folder of the drive. */
export const driveLevels: Record<DriveLevel, string> = { 0: '', 1: '管理员', 2: '可编辑', 3: '仅下载' }

/** In the address book and in the teams of the project departments. */
export const accessLevels: Record<AccessLevel, string> = { 0: '查看详情', 1: '仅查看名单', 2: '禁止访问' }

/** The codes of a text such as "2,0"; none in an empty one. */
export const codesOf = (text = '') => text.split(',').filter(Boolean)

const holds = (held: string[], { codes }: LevelStep) => held.some((code) => code && codes.includes(code))

/** The highest step up to which none is missing; -1 without the first. */
export function heldStep(held: string[], all: LevelStep[]): number {
  const gap = all.findIndex((step) => !holds(held, step))
  return (gap < 0 ? all.length : gap) - 1
}

/** The codes after a tap on a step: all up to it, or none when it was the highest. */
export const pickStep = (step: number, held: string[], all: LevelStep[]): string[] =>
  step === heldStep(held, all) ? [] : all.slice(0, step + 1).map(({ codes }) => codes)

/** Names every step of which something is held, be there gaps or not. */
export const stepNames = (held: string[], all: LevelStep[]) =>
  all
    .filter((step) => holds(held, step))
    .map(({ label }) => label)
    .join() || '禁止访问'

/** The levels of the drive with what each allows. */
export const driveLevelChoices = [
  { value: 1 as const, label: driveLevels[1], note: '可修改空间的设置、成员权限' },
  { value: 2 as const, label: driveLevels[2], note: '可上传、下载、更新文件' },
  { value: 3 as const, label: driveLevels[3], note: '可下载、不可上传文件' },
]

/** How far somebody may look, with what that shows. */
export const accessLevelChoices: { value: AccessLevel; label: string; note?: string }[] = [
  { value: 0, label: accessLevels[0], note: '可查看所有信息' },
  { value: 1, label: accessLevels[1], note: '仅可查看名单' },
  { value: 2, label: accessLevels[2] },
]
