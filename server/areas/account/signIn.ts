/*
 * Signs users in by password, by code or by registering, replaces forgotten passwords and ends
 * single sessions. The three ways in meet in signedIn, which starts the session and answers with
 * token and profile. Registration and reset share one order: recognise a repeated request, check
 * the code, hash the password, then spend the code and write in one transaction.
 */
import type { Database } from '../../core/database'
import type { Family, OpenCall } from '../../core/family'
import { nextId } from '../../core/ids'
import { mobileOf } from '../../core/mobile'
import { hashPassword, NOT_SET, refuseShared, refuseUnset, userByPassword } from '../../core/password'
import { profileOf } from '../../core/profile'
import { done, refuse } from '../../core/reply'
import { startSession } from '../../core/session'
import { usernameOf } from '../../core/username'
import { noteInvitation } from '../personal/referral/invitations'
import { signOutEverywhere } from './presence'

export const signInFamily: Family = {
  openOperations: {
    userPasswordLogin: async (call) => {
      const password = call.params.required('password', '请输入密码')
      // Accounts that were made by an invitation used to have it, and everybody can read it in the app.
      if (password === call.service.settings.invitePassword) refuseUnset()
      const userId = await userByPassword(call, mobileOf(call.params), password)
      // An unknown number and a wrong password get the same message.
      return signedIn(call, userId ?? refuse('手机号或密码错误'), '登录成功')
    },

    userMobileLogin: (call) => {
      const mobile = mobileOf(call.params)
      // A row with an empty password is one that freeAccount still gives away, so nobody can sign
      // in to it by code before registering.
      const user = call.db.get<{ id: number }>(
        `select id from users where mobile = ? and password <> ''`,
        mobile,
      )
      if (!user) refuse('该手机号尚未注册，请先注册')
      call.service.codes.use(call, mobile, 'mobilelogin', call.params.required('captcha', '请输入验证码'))
      return signedIn(call, user.id, '登录成功')
    },

    userRegister: async (call) => {
      const { params } = call
      const mobile = mobileOf(params)
      const username = usernameOf(params)
      const code = params.required('code', '请输入验证码')
      const sentPassword = params.required('password', '请输入密码')
      // Whoever was invited has no password to sign in with when the answer got lost.
      const invited = call.db.get<{ id: number }>(
        'select id from users where mobile = ? and password = ?',
        mobile,
        NOT_SET,
      )
      // A repeated request is answered with a new session if the account already has what was
      // asked for: an invited one still without a password, or one that the sent password opens.
      // Otherwise it goes on to the normal check of the code.
      if (call.service.codes.isRepeated(call, mobile, 'register', code)) {
        const userId = invited?.id ?? (await userByPassword(call, mobile, sentPassword))
        if (userId) return signedIn(call, userId, '注册成功')
      }
      // Checking and spending are separate steps, because hashing is awaited in between and the
      // number may still turn out to be taken.
      const takeCode = call.service.codes.check(call, mobile, 'register', code)
      // The page of an invitation sends the same one for everybody, which must open nothing.
      const password = params.has('invite_code') ? NOT_SET : await hashPassword(sentPassword)
      return call.db.transaction(() => {
        // This comes before takeCode, so a number that is already registered is refused without
        // spending the code.
        const userId = freeAccount(call.db, mobile)
        takeCode()
        call.db.run('update users set username = ?, password = ? where id = ?', username, password, userId)
        noteInvitation(call.db, params.text('invite_code'), userId)
        return signedIn(call, userId, '注册成功')
      })
    },

    userForgetPassword: async (call) => {
      const { db, params, service } = call
      const mobile = mobileOf(params)
      const code = params.required('captcha', '请输入验证码')
      const newPassword = params.required('newpassword', '请输入新密码')
      refuseShared(call, newPassword)
      const isRepeated = service.codes.isRepeated(call, mobile, 'forgetPassword', code)
      // A repeat counts as done only when the new password already opens the account. No session
      // is started here; the user signs in afterwards.
      if (isRepeated && (await userByPassword(call, mobile, newPassword))) return done('密码重置成功')
      const takeCode = service.codes.check(call, mobile, 'forgetPassword', code)
      const password = await hashPassword(newPassword)
      return db.transaction(() => {
        // The account is looked up inside the transaction, after the awaits, so the update works
        // on its present state.
        const user = db.get<{ id: number }>(
          `select id from users where mobile = ? and password <> ''`,
          mobile,
        )
        if (!user) refuse('该手机号尚未注册，请先注册')
        takeCode()
        db.run('update users set password = ? where id = ?', password, user.id)
        service.attempts.forgetPasswords(mobile)
        signOutEverywhere(service, user.id, '密码已修改，请用新密码登录')
        return done('密码重置成功')
      })
    },
  },

  operations: {
    userLogout: ({ db, session }) => {
      // Ends only the session that made the call; other devices stay signed in.
      db.run('update sessions set ended_at = unixepoch() where id = ?', session.id)
      return done('已退出登录')
    },
  },
}

/**
 * The account that somebody with this number can take: the one made when a company added the number, or the own
 * one, or a new one.
 */
export function freeAccount(db: Database, mobile: string, ownId?: number): number {
  // The password decides whether a known row is free: a filled one means somebody has registered,
  // an empty one that the account can be taken.
  const known = db.get<{ id: number; password: string }>(
    'select id, password from users where mobile = ?',
    mobile,
  )
  if (known?.password) refuse('该手机号已注册，请直接登录')
  // A row that has the number goes before the caller's own account. With known id 7 and ownId 3
  // the result is 7; without a known row it is 3; with neither a new row is made.
  if (known ?? ownId) return known?.id ?? (ownId as number)
  const id = nextId(db, 'user')
  db.run('insert into users (id, mobile) values (?, ?)', id, mobile)
  return id
}

function signedIn({ db, params, caller }: OpenCall<'equipment' | 'type'>, userId: number, msg: string) {
  const token = startSession(db, userId, {
    equipment: params.text('equipment'),
    type: params.text('type'),
    secret: caller.device,
  })
  const profile = profileOf(db, userId)
  // The first company in the profile's list is the one reported, and 0 stands for none.
  const company_id = profile.company_list[0]?.company_id ?? 0
  return done(msg, { userinfo: { ...profile, company_id, token } })
}
