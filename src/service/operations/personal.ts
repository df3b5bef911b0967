import type { Id, PagedList } from '../reply'
import type { CommissionRow, HelpArticle, HelpCategory, IncomeRow, InvitationRow, InviteStatistics, LoginDevice, PcSession, Province, ReleaseNote, Withdrawal, WithdrawalRow } from '../types/personal'
import type { SizedPage, WantedPage } from '../types/place'
import { create, get, post, type Nothing } from './operation'

/** The personal centre: profile, devices, money, invitations, help. */
export const personal = {
  userCancelUser: post<{ mobile: string; password: string; code: string }>('/api/user/cancelUser'),
  changemobile: post<{ mobile: string; captcha: string }>('/api/user/changemobile'),
  resetpwd: post<{ password: string; newpassword: string; confirmPassword: string }>('/api/user/resetpwd'),
  /** Changes one thing: 1 the picture, 2 the name, 3 the region. */
  changeUserInfo: post<{ type: 1 | 2 | 3; avatar?: string; username?: string; province?: string; city?: string }>('/api/personal/changeUserInfo'),
  delLoginStatus: post<{ id: Id }>('/api/personal/delLoginStatus'),
  getAreaList: post<Nothing, Province[]>('/api/personal/getAreaList'),
  getArticleDetail: post<{ id: Id }, HelpArticle & { content: string }>('/api/personal/getArticleDetail'),
  getH5HelpArticleList: post<Nothing, HelpCategory[]>('/api/personal/getH5HelpArticleList'),
  getHelpArticleList: post('/api/personal/getHelpArticleList'),
  getHelpTypeList: post('/api/personal/getHelpTypeList'),
  getLoginEquipment: get<Nothing, { online: Record<string, LoginDevice>; offline: LoginDevice[] }>('/api/personal/getLoginEquipment'),
  /** From a phone with 1 Android or 2 iOS, or 5 something else. */
  getUserFeedback: create<{ type: 1 | 2 | 5; cont: string; images: string }>('/api/personal/getUserFeedback'),
  getRegisterPoster: post<Nothing, { url: string }[]>('/api/personal/shosePoster'),
  getInviteInfo: get<{ code: string }, { username: string }>('/api/index/getInviteInfo'),
  getVersionDetail: get<{ id: Id }, ReleaseNote & { content: string }>('/api/common/getVersionDetail'),
  /** With the note of the newest version when the one named is older. */
  getVersionInfo: post<{ version: string }, { info?: ReleaseNote }>('/api/common/getVersionInfo'),
  getVersionUpdate: post<WantedPage, PagedList<ReleaseNote>>('/api/common/getVersionUpdate'),
  getAmountList: post<SizedPage, PagedList<IncomeRow>>('/api/market/amountList'),
  getApplyForWithdrawal: create<Withdrawal & { request_id?: string }>('/api/market/ApplyForWithdrawal'),
  app_content: get<Nothing, { app_content: string }>('/api/market/get_pc_app_content'),
  getInviteStatistics: post<Nothing, InviteStatistics>('/api/market/getInviteCount'),
  getInviteShareBenefit: post<SizedPage, PagedList<CommissionRow>>('/api/market/getOrderCommission'),
  getRedPacket: post<{ invite_id: Id }>('/api/market/getRedEnvelope'),
  getInvite: post<SizedPage, PagedList<InvitationRow>>('/api/market/myChildUser'),
  getWithdrawalList: post<SizedPage, PagedList<WithdrawalRow>>('/api/market/withdrawalList'),
  pcLoginNew: post<Nothing, { info?: PcSession }>('/api/company/getPcBestInfo'),
}
