import type { CodePurpose } from '../../../src/service/types/codePurpose'
import type { Family } from '../../core/family'
import { mobileOf } from '../../core/mobile'
import { done, refuse } from '../../core/reply'

/** Whether the number has to belong to an account already. */
const purposes: Partial<Record<CodePurpose, boolean>> = {
  register: false,
  perfectUserInfo: false,
  changemobile: false,
  mobilelogin: true,
  forgetPassword: true,
  changesuper: true,
  cancelUser: true,
}

/** Whoever has an account already signs in with it, and binds his WeChat there. */
const takenFor = (purpose: CodePurpose) =>
  purpose === 'perfectUserInfo'
    ? '该手机号已注册，请用手机号登录，再到“账号与安全”中绑定微信'
    : '该手机号已注册'

export const verificationFamily: Family = {
  openOperations: {
    getCodes: (call) => {
      const { service, db, params } = call
      const mobile = mobileOf(params)
      const purpose = (params.text('event') || 'register') as CodePurpose
      if (!Object.hasOwn(purposes, purpose)) refuse('验证码用途有误')
      const user = db.get<{ password: string }>('select password from users where mobile = ?', mobile)
      // Somebody whom a company has added by his number may still register it, but nobody else takes it over.
      if (user && purpose === 'changemobile') refuse('该手机号已被使用')
      const registered = Boolean(user?.password)
      if (registered !== purposes[purpose]) refuse(registered ? takenFor(purpose) : '该手机号尚未注册')
      service.codes.send(call, mobile, purpose)
      return done('验证码已发送')
    },
  },
}
