import type { ApplicationMember } from '@/service/types/application'
import type { AuthKind } from './authForms'
import { codesOf, driveLevels, projectSteps, stepNames } from './levels'

interface ApplicationMembersKind {
  title: string
  authType: AuthKind
  /** Its members may be those of the current project department. */
  inProject?: boolean
  text: (member: ApplicationMember) => string
  codes: (member: ApplicationMember) => string
  /** Why this member's rights can't be changed. */
  refusal: (member: ApplicationMember) => string | undefined
  /** A tap anywhere on the row opens the rights, not on their text alone. */
  opensByRow?: true
  /** 2 where new members get a level in place of codes. */
  addType: 1 | 2
}

const companyWords = ['查询', '', '新增', '修改', '删除']

const ofSuper = ({ c_identity }: ApplicationMember) =>
  Number(c_identity) === 1 ? '超级管理员无需设置权限' : undefined

const ofAnySuper = (member: ApplicationMember) =>
  ofSuper(member) ?? (Number(member.p_identity) === 1 ? '项目超管无需设置权限' : undefined)

export const applicationMemberKinds: Record<'company' | 'project' | 'drive', ApplicationMembersKind> = {
  company: {
    title: '应用权限',
    authType: 2,
    text: ({ auth }) =>
      auth
        ? codesOf(auth)
            .flatMap((code) => companyWords[Number(code)] || [])
            .join('，')
        : '禁止访问',
    codes: ({ auth }) => auth,
    refusal: ofSuper,
    opensByRow: true,
    addType: 1,
  },
  project: {
    title: '应用权限',
    authType: 3,
    inProject: true,
    text: ({ project_auth }) => stepNames(codesOf(project_auth), projectSteps('新增')),
    codes: ({ project_auth }) => project_auth,
    refusal: ofAnySuper,
    addType: 1,
  },
  drive: {
    title: '文件夹权限',
    authType: 1,
    inProject: true,
    text: ({ p_identity, build_auth }) => (Number(p_identity) === 1 ? '项目超管' : driveLevels[build_auth]),
    codes: ({ auth }) => auth,
    refusal: ofAnySuper,
    opensByRow: true,
    addType: 2,
  },
}
