/*
 * Maps names to the requests for signing in, binding an email or WeChat, sending codes and reading
 * the session user, with the types of what is sent and answered where they are given. Sign-in by
 * mobile or password and registration wrap the user in `userinfo`, whereas appWxLogin and
 * perfectUserInfo answer him directly, so callers can't unpack them alike. getHomeInfo and
 * getUserInfo post to one path but type different parts of its answer; the latter leaves out
 * `token`, so its answer can't stand in for a whole SessionUser.
 */
import type { CodePurpose } from '../types/codePurpose'
import type { InWorkspace } from '../types/place'
import type { CompanyEntry, HomePosition, SessionUser } from '../types/session'
import type { SystemArticle } from '../types/systemArticle'
import { get, post, withToken, type Nothing } from './operation'

/** The device on which somebody signs in. */
interface Device {
  /**
   * Both fields are optional, so a sign-in without them still compiles.
   */
  equipment?: string
  type?: string
}

/**
 * Shared by two requests: perfectUserInfo adds a `captcha`, userRegister a `code`, an `event` and
 * the device.
 */
interface NewAccount {
  mobile: string
  username: string
  password: string
}

/** The code that the PC client shows. */
interface PcSignIn {
  /**
   * checkAppUnqiue, confirmLogin and checkCancelLogin send this same key, so renaming it changes
   * all three requests; confirmLogin adds 1 or -1.
   */
  unqiue: string
}

/** Signing in, codes and the articles of the system. */
export const account = {
  appWxLogin: post<{ code: string }, SessionUser>('/api/user/appWxLogin'),
  bindEmail: post('/api/user/bindEmail'),
  bindEmailTwo: post<{ email: string; captcha: string }>('/api/user/bindEmailTwo'),
  bindweChat: post<{ code: string; type?: 1 }>('/api/user/bindweChat'),
  checkAppUnqiue: post<PcSignIn>('/api/user/checkappUnqiue'),
  confirmLogin: post<PcSignIn & { type: 1 | -1 }>('/api/user/confirmLogin'),
  userForgetPassword: post<{ mobile: string; captcha: string; newpassword: string }>('/api/user/forgetPassword'),
  getAppWxConfig: get('/api/user/getAppWxConfig'),
  userGetWxcode: post('/api/user/getWxcode'),
  checkCancelLogin: post<PcSignIn>('/api/user/loginStatus'),
  userLogout: post<Nothing>('/api/user/logout'),
  pcLogout: post<Nothing>('/api/user/logoutPc'),
  userMobileLogin: post<Device & { mobile: string; captcha: string }, { userinfo: SessionUser }>('/api/user/mobilelogin'),
  userPasswordLogin: post<Device & { mobile: string; password: string }, { userinfo: SessionUser }>('/api/user/passwordlogin'),
  perfectUserInfo: post<NewAccount & { captcha: string }, SessionUser>('/api/user/perfectUserInfo'),
  getHomeGainId: post<Nothing, HomePosition>('/api/common/getNowPosition'),
  getHomeRecordId: post<InWorkspace & { invite_code?: string }>('/api/user/recordCompanyProject'),
  userRegister: post<Device & NewAccount & { code: string; event: string; invite_code?: string }, { userinfo: SessionUser }>('/api/user/register'),
  unbindEmail: post<{ code: string }>('/api/user/unbindEmail'),
  unbindWxChat: post<Nothing>('/api/user/unbindWxChat'),
  userUnbindWx: post<Nothing>('/api/user/unbindWxChat'),
  getCodes: post<{ mobile: string; event?: CodePurpose }>('/api/sms/send'),
  emsSendEmail: post<Nothing>('/api/ems/sendEmail'),
  getHomeInfo: withToken(post<Nothing, { company_list: CompanyEntry[] }>('/api/personal/getUserinfo')),
  getUserInfo: post<Nothing, Omit<SessionUser, 'token'>>('/api/personal/getUserinfo'),
  getSysBaseInfo: post<Nothing, { sys_list: { name: string; value: string }[]; sys_article: SystemArticle[] }>('/api/index/getSysBaseInfo'),
  pcLogin: post('/api/company/getPcOnlineInfo'),
}
