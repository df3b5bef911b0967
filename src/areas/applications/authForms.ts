import type { Id } from '@/service/reply'
import type { DriveLevel } from '@/service/types/application'
import type { AccessLevel } from '@/service/types/member'
import type { UserId } from '@/service/types/personIds'
import { codesOf, companyMemberSteps, companySteps, projectSteps, type LevelStep } from './levels'

/** 0 the address book, 1 an application of the drive, 2 a regular one, 3 one of a project department. */
export type AuthKind = 0 | 1 | 2 | 3

/** Where a right is set: on the page of a member, for the company or a project department, or on that of an application. */
export type AuthForm = 'company' | 'project' | 'application'

/** On the page of a member his `user_id` and an application, or the address book; on that of an application a member. */
export interface AuthInfo {
  id?: Id
  name?: string
  icon?: string
  value?: AccessLevel
  type?: DriveLevel | string[]
  menu_id?: Id
  user_id?: UserId
  username?: string
  avatar?: string
  auth?: string
  build_auth?: DriveLevel
}

interface Steps {
  all: LevelStep[]
  field: 'auth' | 'project_auth'
}

const steps: Record<AuthForm, Partial<Record<AuthKind, Steps>>> = {
  company: { 2: { all: companyMemberSteps, field: 'auth' } },
  project: { 2: { all: projectSteps('增加'), field: 'project_auth' } },
  application: {
    2: { all: companySteps, field: 'auth' },
    3: { all: projectSteps('新增'), field: 'project_auth' },
  },
}

export const stepsOf = (form: AuthForm, kind: AuthKind) => steps[form][kind]

/** What a right that was saved changes in the row that it was opened from. */
export function savedRight(form: AuthForm, kind: AuthKind, right: DriveLevel | string[]) {
  const { field = 'build_auth' } = stepsOf(form, kind) ?? {}
  return { [field]: Array.isArray(right) ? right.join() : right }
}

/** The same of every form: who gets which right on what, and what he has now. */
export function subjectOf(form: AuthForm, info: AuthInfo) {
  if (form === 'application') {
    const { username = '', avatar, user_id, menu_id, auth, build_auth = 0 } = info
    return { name: username, picture: avatar, user_id, menu_id, level: build_auth, codes: codesOf(auth) }
  }
  const { name = '', icon, user_id, id, value, type } = info
  const codes = Array.isArray(type) ? type : []
  const level = value ?? (Array.isArray(type) ? 0 : (type ?? 0))
  return { name, picture: icon, user_id, menu_id: id, level, codes }
}
