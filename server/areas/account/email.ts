/*
 * Binds an e-mail address to a user and removes it again. Binding stores the address beside the
 * hash of a random key and prints a link with the key itself; opening that link moves the address
 * into users. Until then the address bound before stays in force. Unbinding needs a code issued
 * for the bound address.
 */
import { randomBytes } from 'node:crypto'
import type { Database } from '../../core/database'
import type { Family } from '../../core/family'
import { Params } from '../../core/params'
import { done, refuse } from '../../core/reply'
import { hashSecret } from '../../core/session'

const CONFIRMATION_PATH = '/api/ems/confirm'

/** E-mail addresses of users. No mail is sent: what it would say appears on the console. */
export const emailFamily: Family = {
  tables: `
    create table if not exists email_confirmations (
      key_hash text primary key,
      user_id integer not null references users on delete cascade,
      email text not null,
      expires_at integer not null default (unixepoch() + 86400)
    ) without rowid;
  `,

  operations: {
    emsSendEmail: (call) => {
      const { service, db, user } = call
      // A missing user and an empty address both come back as an empty string, which turns into
      // the refusal here, so no code is issued without an address.
      service.codes.send(call, emailOf(db, user.id) || refuse('尚未绑定邮箱'), 'unbindEmail')
      return done('验证码已发送')
    },

    unbindEmail: (call) => {
      const { service, db, params, user } = call
      service.codes.use(call, emailOf(db, user.id), 'unbindEmail', params.required('code', '请输入验证码'))
      db.run(`update users set email = '' where id = ?`, user.id)
      return done('解绑成功')
    },

    bindEmailTwo: (call) => {
      const { service, db, params, user } = call
      const email = params.required('email', '请输入邮箱')
      // The ending must have two to six letters, so one letter or seven are refused, and so is a
      // plus sign before the at sign.
      if (!/^[\w.-]+@[A-Za-z0-9.-]+\.[A-Za-z]{2,6}$/.test(email)) refuse('请输入正确的邮箱')
      service.attempts.countOf(call, 'send a mail')
      service.attempts.count(call, 'new code', email)
      const key = randomBytes(24).toString('base64url')
      // Clears the user's earlier links, so that only the newest one works, and along the way the
      // expired links of everybody.
      db.run('delete from email_confirmations where user_id = ? or expires_at <= unixepoch()', user.id)
      db.run(
        'insert into email_confirmations (key_hash, user_id, email) values (?, ?, ?)',
        hashSecret(key),
        user.id,
        email,
      )
      service.print(`确认邮箱 ${email} ${CONFIRMATION_PATH}?key=${key}`)
      return done('请求发送成功，请前往邮箱验证')
    },
  },

  /** The address in the mail, opened in any browser. */
  routes(app, { db }) {
    app.get(CONFIRMATION_PATH, (request, reply) => {
      // Deleting and returning in one statement checks the key and spends it together, so a second
      // opening finds nothing. An expired row doesn't match and stays until a later binding
      // request clears it.
      const wanted = db.get<{ user_id: number; email: string }>(
        'delete from email_confirmations where key_hash = ? and expires_at > unixepoch() returning user_id, email',
        hashSecret(new Params<'key'>(request.query).text('key')),
      )
      if (wanted) db.run('update users set email = ? where id = ?', wanted.email, wanted.user_id)
      reply.type('text/plain; charset=utf-8')
      return wanted ? '邮箱绑定成功' : '链接已失效，请重新绑定'
    })
  },
}

function emailOf(db: Database, userId: number): string {
  return db.get<{ email: string }>('select email from users where id = ?', userId)?.email ?? ''
}
