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

export const verificationFamily: Family = {
  openOperations: {
    getCodes: (call) => {
      const { service, db, params } = call
      const mobile = mobileOf(params)
      const purpose = (params.text('event') || 'register') as CodePurpose
      if (!Object.hasOwn(purposes, purpose)) refuse('验证码用途有误')
      const registered = Boolean(db.get(`select 1 from users where mobile = ? and password <> ''`, mobile))
      if (registered !== purposes[purpose]) refuse(registered ? '该手机号已注册' : '该手机号尚未注册')
      service.codes.send(call, mobile, purpose)
      return done('验证码已发送')
    },
  },
}
