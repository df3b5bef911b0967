/*
 * Changes the password or mobile number of a signed-in user, or closes the account. Each operation
 * asks for proof first, the password, a one-time code or both, and only then writes to users and
 * ends the sessions. Password checks and hashing are awaited before a transaction opens, so the
 * transaction callbacks run without a pause.
 */
import type { Family } from '../../core/family'
import { mobileOf } from '../../core/mobile'
import { hashPassword, refuseShared, requirePassword } from '../../core/password'
import { done, refuse } from '../../core/reply'
import { freeBalance, isUnderReview, yuan } from '../personal/referral/balances'
import { signOutEverywhere } from './presence'
import { requireFree } from './verification'

/** What a user changes about the own account. Each change signs the account out everywhere. */
export const accountFamily: Family = {
  operations: {
    resetpwd: async (call) => {
      const { service, db, params, user } = call
      const newPassword = params.required('newpassword', '请输入新密码')
      if (newPassword !== params.text('confirmPassword').trim()) refuse('两次输入的密码不一致')
      refuseShared(call, newPassword)
      // The stored hash is read before the awaits below and becomes the expected value of the
      // update. Of two overlapping changes the slower one finds another hash, changes no row and
      // is refused.
      const before = db.get<{ password: string }>('select password from users where id = ?', user.id)
      await requirePassword(call, '旧密码错误')
      const password = await hashPassword(newPassword)
      return db.transaction(() => {
        const changed = db.run(
          'update users set password = ? where id = ? and password = ?',
          password,
          user.id,
          before?.password,
        )
        // Somebody else was quicker.
        if (!changed) refuse('旧密码错误')
        signOutEverywhere(service, user.id, '密码已修改，请用新密码登录')
        return done('密码修改成功，请重新登录')
      })
    },

    changemobile: (call) => {
      const { service, db, params, user } = call
      const mobile = mobileOf(params)
      requireFree(db, mobile)
      // The code belongs to the new number, so it proves that the user holds the number being
      // moved to.
      service.codes.use(call, mobile, 'changemobile', params.required('captcha', '请输入验证码'))
      // The account that a company had made for it stays without a number, because records name it.
      db.run('update users set mobile = null where mobile = ?', mobile)
      db.run('update users set mobile = ? where id = ?', mobile, user.id)
      signOutEverywhere(service, user.id, '手机号已更改，请用新手机号登录')
      return done('更改成功')
    },

    /** The account stays as an empty shell, because the records of others name it. */
    userCancelUser: async (call) => {
      const { service, db, params, user } = call
      const code = params.required('code', '请输入验证码')
      await requirePassword(call)
      return db.transaction(() => {
        if (db.get('select 1 from company_members where user_id = ?', user.id)) {
          refuse('请先退出或解散所有企业/组织、项目部')
        }
        const money = freeBalance(db, user.id)
        // Only an amount above zero blocks the closing; a balance of zero passes.
        if (money > 0) refuse(`我的资产中还有${yuan(money)}元可提现，请先提现再注销账号`)
        if (isUnderReview(db, user.id)) refuse('您的提现正在审核，请在审核完成后再注销账号')
        // The code is used after the refusals about memberships and money, so a user turned away
        // there hasn't spent it.
        service.codes.use(call, user.mobile, 'cancelUser', code)
        signOutEverywhere(service, user.id, '账号已注销')
        db.run(`update sessions set equipment = '', type = '', device_hash = '' where user_id = ?`, user.id)
        // The table names come from this fixed list, so no input gets into the SQL text.
        for (const table of ['join_applications', 'email_confirmations', 'invite_codes']) {
          db.run(`delete from ${table} where user_id = ?`, user.id)
        }
        // With the number set to null, a later registration with it finds no row and gets a new
        // account.
        db.run(
          `update users set mobile = null, username = '已注销用户', password = '', avatar = '', email = '',
             province = '', city = '', wx_id = null, nickname = '', headimgurl = '' where id = ?`,
          user.id,
        )
        return done('账号已注销')
      })
    },
  },
}
