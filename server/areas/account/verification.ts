import type { CodePurpose } from '../../../src/service/types/codePurpose'
import type { Database } from '../../core/database'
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
    : '该手机号已注册，请直接登录'

/**
 * For an account that moves to this number. One that a company had made for it, and that nobody has ever used, is no
 * hindrance once the company has let it go.
 */
export function requireFree(db: Database, mobile: string): void {
  const present = db.get<Record<'isUsed' | 'isMember', 0 | 1>>(
    `select password <> '' or exists (select 1 from sessions where user_id = users.id) as isUsed,
       exists (select 1 from company_members where user_id = users.id) as isMember
     from users where mobile = ?`,
    mobile,
  )
  if (present?.isUsed) refuse('该手机号已被使用')
  if (present?.isMember) refuse('该手机号已被企业添加为成员，请联系企业管理员移除后再更改')
}

export const verificationFamily: Family = {
  openOperations: {
    getCodes: (call) => {
      const { service, db, params } = call
      const mobile = mobileOf(params)
      const purpose = (params.text('event') || 'register') as CodePurpose
      if (!Object.hasOwn(purposes, purpose)) refuse('验证码用途有误')
      if (purpose === 'changemobile') requireFree(db, mobile)
      const user = db.get<{ password: string }>('select password from users where mobile = ?', mobile)
      const registered = Boolean(user?.password)
      if (registered !== purposes[purpose])
        refuse(registered ? takenFor(purpose) : '该手机号尚未注册，请先注册')
      service.codes.send(call, mobile, purpose)
      return done('验证码已发送')
    },
  },
}
