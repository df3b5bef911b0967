/*
 * Signs people in by their WeChat account, completes accounts made that way, and binds or unbinds
 * WeChat on an existing one. A first sign-in already stores a user without a mobile number, and
 * that empty number is what marks the account as incomplete. Completing or binding can find two
 * rows for one person, which mergeAccounts joins into one. Whatever has to be awaited is done
 * before each transaction, because the transaction callbacks are synchronous.
 */
import type { Database } from '../../core/database'
import type { Call, Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { mobileOf } from '../../core/mobile'
import type { Params } from '../../core/params'
import { hashPassword, userByPassword } from '../../core/password'
import { profileOf } from '../../core/profile'
import { answer, done, refuse } from '../../core/reply'
import { startSession } from '../../core/session'
import { usernameOf } from '../../core/username'
import { wechatAccount, type WechatAccount } from '../../wechat'
import { freeAccount } from './signIn'

const INCOMPLETE = 10003

export const wechatFamily: Family = {
  openOperations: {
    appWxLogin: async ({ service, db, params, caller }) => {
      const account = await wechatAccount(service.settings, params.text('code'))
      return db.transaction(() => {
        const known = db.get<{ id: number }>('select id from users where wx_id = ?', account.wx_id)
        const userId = known?.id ?? nextId(db, 'user')
        // A known id runs into the conflict branch, which refreshes only the WeChat nickname and
        // picture. The username and avatar start as copies of them and stay untouched afterwards,
        // so a name chosen later survives the next sign-in.
        db.run(
          `insert into users (id, username, avatar, wx_id, nickname, headimgurl) values (?1, ?2, ?3, ?4, ?2, ?3)
           on conflict (id) do update set nickname = excluded.nickname, headimgurl = excluded.headimgurl`,
          userId,
          account.nickname,
          account.headimgurl,
          account.wx_id,
        )
        const user = {
          ...profileOf(db, userId),
          token: startSession(db, userId, { type: '微信', secret: caller.device }),
        }
        // Even the incomplete answer carries the token, since perfectUserInfo needs a session to
        // run in.
        return user.mobile ? done('登录成功', user) : answer(INCOMPLETE, '请完善信息', user)
      })
    },
  },

  operations: {
    /** Gives the account of a first sign-in with WeChat its number, name and password. */
    perfectUserInfo: async (call) => {
      const { service, db, params, user, session } = call
      const mobile = mobileOf(params)
      /** The session goes on with the completed account. */
      const signedIn = (id: number) => ({
        ...profileOf(db, id),
        token: ((call as Call).params as Params<'token'>).text('token'),
      })
      if (user.mobile) {
        // The answer to the first try got lost.
        const isRepeat = (await userByPassword(call, mobile, params.text('password'))) === user.id
        return isRepeat ? done('提交成功', signedIn(user.id)) : refuse('账号信息已完善')
      }
      const username = usernameOf(params)
      const code = params.required('captcha', '请输入验证码')
      const newPassword = params.required('password', '请输入密码')
      // check hands back a function, and takeCode runs only inside the transaction, after
      // freeAccount. If freeAccount throws, the code has not been taken.
      const takeCode = service.codes.check(call, mobile, 'perfectUserInfo', code)
      const password = await hashPassword(newPassword)
      return db.transaction(() => {
        const userId = freeAccount(db, mobile, user.id)
        takeCode()
        // The session moves to the surviving account before mergeAccounts deletes the old user
        // row, so it never points to a deleted user.
        db.run('update sessions set user_id = ? where id = ?', userId, session.id)
        if (userId !== user.id) mergeAccounts(db, user.id, userId)
        db.run(
          'update users set mobile = ?, username = ?, password = ? where id = ?',
          mobile,
          username,
          password,
          userId,
        )
        return done('提交成功', signedIn(userId))
      })
    },

    bindweChat: async ({ service, db, params, user }) => {
      const account = await wechatAccount(service.settings, params.text('code'))
      return db.transaction(() => {
        const other = db.get<{ id: number; mobile: string | null }>(
          'select id, mobile from users where wx_id = ? and id <> ?',
          account.wx_id,
          user.id,
        )
        if (other?.mobile) refuse('该微信已绑定其他账号')
        // He had tried to sign in with it before, and didn't complete that account.
        if (other) mergeAccounts(db, other.id, user.id)
        // Comes after the merge on purpose: the merge copies the stored WeChat details of the
        // other account, and this replaces them with those just fetched.
        db.run(
          'update users set wx_id = ?, nickname = ?, headimgurl = ? where id = ?',
          account.wx_id,
          account.nickname,
          account.headimgurl,
          user.id,
        )
        return done('绑定成功')
      })
    },

    unbindWxChat: ({ db, user }) => {
      // appWxLogin finds an account by wx_id, so clearing it on an account without a number would
      // cut off that way in.
      if (!user.mobile) refuse('请先绑定手机号')
      db.run(`update users set wx_id = null, nickname = '', headimgurl = '' where id = ?`, user.id)
      return done('解绑成功')
    },
  },
}

/** The account that a first sign-in with WeChat made goes into one that was there before. */
function mergeAccounts(db: Database, from: number, into: number): void {
  // Read first, because the row is deleted before its details are written to the other account. In
  // this order no two users hold the same wx_id at any moment.
  const account = db.get<WechatAccount>('select wx_id, nickname, headimgurl from users where id = ?', from)
  // "or ignore" skips a membership whose change would break a uniqueness constraint, instead of
  // failing the whole merge.
  db.run('update or ignore company_members set user_id = ? where user_id = ?', into, from)
  db.run('update or ignore project_members set user_id = ? where user_id = ?', into, from)
  db.run('delete from users where id = ?', from)
  db.run(
    'update users set wx_id = ?, nickname = ?, headimgurl = ? where id = ?',
    account?.wx_id,
    account?.nickname,
    account?.headimgurl,
    into,
  )
}
