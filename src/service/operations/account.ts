import type { Params } from '../httpClient'
import type { CompanyEntry, HomePosition, SessionUser } from '../types/session'
import type { SystemArticle } from '../types/systemArticle'
import { get, post } from './operation'

/** Signing in, codes and the articles of the system. */
export const account = {
  appWxLogin: post<Params, SessionUser>('/api/user/appWxLogin'),
  bindEmail: post('/api/user/bindEmail'),
  bindEmailTwo: post('/api/user/bindEmailTwo'),
  bindweChat: post('/api/user/bindweChat'),
  checkAppUnqiue: post('/api/user/checkappUnqiue'),
  confirmLogin: post('/api/user/confirmLogin'),
  userForgetPassword: post('/api/user/forgetPassword'),
  getAppWxConfig: get('/api/user/getAppWxConfig'),
  userGetWxcode: post('/api/user/getWxcode'),
  checkCancelLogin: post('/api/user/loginStatus'),
  userLogout: post('/api/user/logout'),
  pcLogout: post('/api/user/logoutPc'),
  userMobileLogin: post<Params, { userinfo: SessionUser }>('/api/user/mobilelogin'),
  userPasswordLogin: post<Params, { userinfo: SessionUser }>('/api/user/passwordlogin'),
  perfectUserInfo: post<Params, SessionUser>('/api/user/perfectUserInfo'),
  getHomeGainId: post<Params, HomePosition>('/api/common/getNowPosition'),
  getHomeRecordId: post('/api/user/recordCompanyProject'),
  userRegister: post<Params, { userinfo: SessionUser }>('/api/user/register'),
  unbindEmail: post('/api/user/unbindEmail'),
  unbindWxChat: post('/api/user/unbindWxChat'),
  userUnbindWx: post('/api/user/unbindWxChat'),
  getCodes: post('/api/sms/send'),
  emsSendEmail: post('/api/ems/sendEmail'),
  getHomeInfo: post<Params, { company_list: CompanyEntry[] }>('/api/personal/getUserinfo'),
  getUserInfo: post<Params, Omit<SessionUser, 'token'>>('/api/personal/getUserinfo'),
  getSysBaseInfo: post<Params, { sys_list: { name: string; value: string }[]; sys_article: SystemArticle[] }>('/api/index/getSysBaseInfo'),
  pcLogin: post('/api/company/getPcOnlineInfo'),
}
