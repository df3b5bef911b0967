import type { CompanyEntry, HomePosition, MemberIdentity, ProjectEntry, SessionUser } from './types/session'

/** The data that each operation answers. What isn't listed yet is unknown to its callers. */
export interface Answers {
  userPasswordLogin: { userinfo: SessionUser }
  userMobileLogin: { userinfo: SessionUser }
  userRegister: { userinfo: SessionUser }
  perfectUserInfo: SessionUser
  appWxLogin: SessionUser
  getUserInfo: SessionUser
  getHomeInfo: { company_list: CompanyEntry[] }
  getHomeGainId: HomePosition
  getMemberUse: MemberIdentity
  getHomeProjectList: { project_list: ProjectEntry[] }
  getSysBaseInfo: { sys_list: { name: string; value: string }[]; sys_article: SystemArticle[] }
}

export interface SystemArticle {
  /** 1 the user agreement, 2 the privacy policy. */
  type: number | string
  content: string
}
