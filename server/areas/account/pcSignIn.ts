/*
 * Signs a PC client in through the phone app. The PC gets a code and a secret from /pc/code, the
 * app answers the code through confirmLogin, and the PC asks /pc/state with both until the state
 * is settled. The two sides share nothing but the row in pc_sign_ins, and lookups pass over it
 * once its time is up.
 */
import { randomBytes } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import encodeQR from 'qr'
import type { Database } from '../../core/database'
import type { Family } from '../../core/family'
import { Params } from '../../core/params'
import { answer, done, refuse } from '../../core/reply'
import { hashSecret, startSession } from '../../core/session'
import { signOutPc } from './presence'

/**
 * A row leaves waiting once and never returns to it. Expiry is no state of its own but follows
 * from expires_at.
 */
type State = 'waiting' | 'confirmed' | 'cancelled'

const CANCELLED = 10001
const EXPIRED = 10002

/** The sign-in of the PC client: it shows a code, the app confirms it, the PC client fetches its session. */
export const pcSignInFamily: Family = {
  tables: `
    create table if not exists pc_sign_ins (
      code text primary key,
      -- Only the PC client knows it; everybody in the room can read the code.
      secret_hash text not null,
      state text not null default 'waiting',
      user_id integer references users on delete cascade,
      -- Of the phone that has confirmed it. A sign-in that isn't fetched when that ends counts no more.
      session_id integer,
      expires_at integer not null default (unixepoch() + 180)
    ) without rowid;
  `,

  operations: {
    checkAppUnqiue: ({ db, params }) => {
      // Scanning only reads the row, so a code can be scanned again as long as it is waiting.
      if (stateOf(db, params.text('unqiue')) !== 'waiting') refuse('二维码已失效，请刷新后重新扫描')
      return done('请确认登录')
    },

    checkCancelLogin: ({ db, params }) => {
      const state = stateOf(db, params.text('unqiue'))
      if (state === 'waiting') return answer(0, '等待确认')
      if (state === 'cancelled') return answer(CANCELLED, '用户取消登录')
      // An unknown code and an expired one both give undefined and end up here as EXPIRED.
      return state === 'confirmed' ? done('登录成功') : answer(EXPIRED, '二维码已失效')
    },

    confirmLogin: ({ db, params, user, session }) => {
      const code = params.text('unqiue')
      // Only a waiting row can be decided, so the first decision stands. Nothing is awaited
      // between this check and the update.
      if (stateOf(db, code) !== 'waiting') refuse('二维码已失效，请刷新后重新扫描')
      // Only 1 confirms; another number, such as -1, cancels.
      const confirmed = params.number('type') === 1
      db.run(
        'update pc_sign_ins set state = ?, user_id = ?, session_id = ? where code = ?',
        confirmed ? 'confirmed' : 'cancelled',
        user.id,
        session.id,
        code,
      )
      return done(confirmed ? '登录成功' : '已取消登录')
    },

    pcLogout: ({ service, user }) => {
      signOutPc(service, user.id)
      return done('电脑端已退出登录')
    },
  },

  /** A PC client for development, at /pc. */
  routes(app, { db }) {
    // Its script stands in the page.
    app.get('/pc', { helmet: { contentSecurityPolicy: false } }, async (_request, reply) => {
      reply.type('text/html')
      return readFile(join(import.meta.dirname, 'pcClient.html'))
    })

    app.post('/pc/code', () => {
      // The picture holds the code alone. The secret leaves in this one response, and the table
      // keeps just its hash.
      const code = randomBytes(12).toString('hex')
      const secret = randomBytes(24).toString('base64url')
      db.run('delete from pc_sign_ins where expires_at <= unixepoch()')
      db.run('insert into pc_sign_ins (code, secret_hash) values (?, ?)', code, hashSecret(secret))
      return { code, secret, picture: encodeQR(code, 'svg') }
    })

    /** The state of the sign-in; with the token, once, when it is confirmed. */
    app.post('/pc/state', (request) => {
      const params = new Params<'code' | 'secret' | 'cancel'>(request.body)
      // The left join keeps waiting rows, which have no session yet. A session that was deleted
      // would also show a null ended_at, hence the extra test that s.id is there.
      const row = db.get<{ state: State; user_id: number }>(
        `select p.state, p.user_id from pc_sign_ins p left join sessions s on s.id = p.session_id
         where p.code = ? and p.secret_hash = ? and p.expires_at > unixepoch()
           and (p.state <> 'confirmed' or s.ended_at is null and s.id is not null)`,
        params.text('code'),
        hashSecret(params.text('secret')),
      )
      // A wrong secret, an unknown code and a lapsed confirmation look the same to the client.
      if (!row) return { state: 'expired' }
      // A cancel counts only while the row is waiting; after a confirmation it is passed over and
      // the token is handed out.
      if (row.state === 'waiting' && params.has('cancel')) {
        db.run(`update pc_sign_ins set state = 'cancelled' where code = ?`, params.text('code'))
      }
      if (row.state !== 'confirmed') return { state: row.state }
      return db.transaction(() => {
        // Overwriting the hash makes the secret useless for a second request. It shares a
        // transaction with startSession, so if that throws, the client can ask again.
        db.run(`update pc_sign_ins set secret_hash = '' where code = ?`, params.text('code'))
        const token = startSession(db, row.user_id, { client: 'pc', equipment: '电脑', type: 'Windows' })
        return { state: row.state, user_id: row.user_id, token }
      })
    })
  },
}

function stateOf(db: Database, code: string): State | undefined {
  return db.get<{ state: State }>(
    'select state from pc_sign_ins where code = ? and expires_at > unixepoch()',
    code,
  )?.state
}
