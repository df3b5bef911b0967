/*
 * Keeps invitation codes, the invitations and what they earn. A user's posters carry his code, and
 * whoever registers with it is recorded by noteInvitation, with the packet's amount fixed in the
 * row. getInvite shows whether that person has joined a company, and getRedPacket turns the
 * invitation into a row of referral_income, from which balances are summed. Rows there with an
 * invitation_id are packets, those without one are shares of orders, and the statistics and lists
 * tell them apart by that.
 */
import { randomInt } from 'node:crypto'
import type { Database } from '../../../core/database'
import type { Family } from '../../../core/family'
import { nextId } from '../../../core/ids'
import { paged } from '../../../core/paging'
import { done, refuse } from '../../../core/reply'
import { hashSecret } from '../../../core/session'
import { showTime } from '../../../core/time'
import { yuan } from './balances'
import { posterAddresses, servePosters } from './posters'

/** In cents. */
const RED_PACKET = 880
const CODE_LENGTH = 8
/**
 * Leaves out i, l, o, 0 and 1, which are easily mistaken for one another when a code is read or
 * typed.
 */
const ALPHABET = 'abcdefghjkmnpqrstuvwxyz23456789'

/** The packet can be opened once the person invited works in a company, so that an empty account earns nothing. */
const IS_COMPLETE = 'exists (select 1 from company_members m where m.user_id = i.user_id)'

/**
 * is_complete and is_open come from exists and are 0 or 1, since SQLite has no booleans.
 */
interface InvitationRecord {
  id: number
  username: string
  mobile: string
  money: number
  is_complete: number
  is_open: number
  created_at: number
}

interface Commission {
  info: string
  order_sn: string
  money: number
  created_at: number
}

/** Who has invited whom, and what that earns. */
export const invitationsFamily: Family = {
  tables: `
    create table if not exists invite_codes (
      user_id integer primary key references users on delete cascade,
      code text not null unique
    );

    create table if not exists invitations (
      id integer primary key,
      inviter_id integer not null references users on delete cascade,
      -- Nobody can be invited twice, nor with a new account for the same number.
      user_id integer not null unique references users on delete cascade,
      mobile_hash text,
      money integer not null,
      created_at integer not null default (unixepoch())
    );
    create unique index if not exists invitations_by_number on invitations (mobile_hash);
    create index if not exists invitations_by_inviter on invitations (inviter_id);
  `,

  openOperations: {
    getInviteInfo: ({ db, params }) =>
      db.get<{ username: string }>(
        'select u.username from users u join invite_codes c on c.user_id = u.id where c.code = ?',
        params.text('code'),
      ) ?? refuse('邀请码无效'),
  },

  operations: {
    getInviteStatistics: ({ db, user }) => {
      // Counts invitations in a subquery of its own, because the outer query sees income alone and
      // an unopened packet has no row there. Without income the sums would be null, hence
      // coalesce.
      const sums = db.get<Record<'invited' | 'packets' | 'orders' | 'commissions', number>>(
        `select (select count(*) from invitations where inviter_id = ?1) as invited,
           coalesce(sum(money) filter (where invitation_id is not null), 0) as packets,
           count(*) filter (where invitation_id is null) as orders,
           coalesce(sum(money) filter (where invitation_id is null), 0) as commissions
         from referral_income where user_id = ?1`,
        user.id,
      )!
      return {
        invite_count: String(sums.invited),
        invite_sum: yuan(sums.packets),
        order_count: String(sums.orders),
        order_sum: yuan(sums.commissions),
      }
    },

    getInvite: ({ db, params, user }) => {
      const page = paged<InvitationRecord>(db, params, {
        columns: `i.id, u.username, coalesce(u.mobile, '') as mobile, i.money, i.created_at,
          ${IS_COMPLETE} as is_complete,
          exists (select 1 from referral_income r where r.invitation_id = i.id) as is_open`,
        from: 'invitations i join users u on u.id = i.user_id where i.inviter_id = ?',
        values: [user.id],
        order: 'i.created_at desc, i.id desc',
      })
      // An opened packet stays completed even if the person invited leaves the company later. The
      // number is shown as 138****0001 for 13800000001; a user without one leaves just the name,
      // trimmed.
      const data = page.data.map((row) => ({
        id: row.id,
        createtime_str: showTime(row.created_at),
        info: `${row.username} ${row.mobile.replace(/^(\d{3})\d{4}/, '$1****')}`.trim(),
        status: row.is_complete || row.is_open,
        status_str: row.is_complete || row.is_open ? '已完成' : '待加入企业',
        type: row.is_open,
        money: yuan(row.money),
      }))
      return { ...page, data }
    },

    getInviteShareBenefit: ({ db, params, user }) => {
      const page = paged<Commission>(db, params, {
        columns: 'info, order_sn, money, created_at',
        from: 'referral_income where user_id = ? and invitation_id is null',
        values: [user.id],
        order: 'created_at desc, id desc',
      })
      const data = page.data.map(({ info, order_sn, money, created_at }) => ({
        createtime_str: showTime(created_at),
        info,
        order_sn,
        money: yuan(money),
      }))
      return { ...page, data }
    },

    getRedPacket: ({ db, params, user }) => {
      // The inviter is part of the condition, so the invitation of somebody else looks the same as
      // one that doesn't exist.
      const invitation =
        db.get<{ id: number; money: number; is_complete: number }>(
          `select i.id, i.money, ${IS_COMPLETE} as is_complete from invitations i
           where i.id = ? and i.inviter_id = ?`,
          params.id('invite_id'),
          user.id,
        ) ?? refuse('邀请记录不存在')
      // Nothing is awaited between this check and the insert, so calls arriving together in this
      // process can't slip in between. The unique invitation_id in referral_income backs it up.
      if (db.get('select 1 from referral_income where invitation_id = ?', invitation.id)) {
        refuse('红包已领取')
      }
      if (!invitation.is_complete) refuse('好友加入企业后才能领取红包')
      // Pays the amount kept in the invitation, so a change of RED_PACKET leaves earlier
      // invitations as they were.
      db.run(
        'insert into referral_income (id, user_id, money, invitation_id) values (?, ?, ?, ?)',
        nextId(db),
        user.id,
        invitation.money,
        invitation.id,
      )
      return done('红包已入账')
    },

    // The first request for posters creates the code, so a user who has never asked for them has
    // none.
    getRegisterPoster: ({ db, user }) => posterAddresses(inviteCodeOf(db, user.id)).map((url) => ({ url })),

    app_content: () => ({
      app_content:
        '<p>合同、日志、材料、审批，工地上的事在手机里一次办完。</p><p>扫描海报上的二维码，填写姓名和手机号就能注册。</p>',
    }),
  },

  routes: servePosters,
}

/** The code by which a user invites others; the first time, a new one. */
function inviteCodeOf(db: Database, userId: number): string {
  const known = db.get<{ code: string }>('select code from invite_codes where user_id = ?', userId)
  if (known) return known.code
  // Drawn with randomInt from node:crypto, so a code can't be foretold from earlier ones.
  const code = Array.from({ length: CODE_LENGTH }, () => ALPHABET[randomInt(ALPHABET.length)]).join('')
  db.run('insert into invite_codes (user_id, code) values (?, ?)', userId, code)
  return code
}

/** Somebody has registered with this code; one that nobody has counts as none. */
export function noteInvitation(db: Database, code: string, userId: number): void {
  // An empty code skips the query. Registration goes on without an invitation in that case and
  // when the code is unknown.
  const inviter = code && db.get<{ user_id: number }>('select user_id from invite_codes where code = ?', code)
  if (inviter) addInvitation(db, inviter.user_id, userId)
}

/**
 * Two unique rules can stop the insert: the account was invited before, or its number was, which
 * is found by the hash. In both cases the earlier invitation stays with its inviter and nothing
 * fails.
 */
export function addInvitation(db: Database, inviterId: number, userId: number): number {
  const id = nextId(db)
  const { mobile } = db.get<{ mobile: string }>('select mobile from users where id = ?', userId)!
  db.run(
    `insert into invitations (id, inviter_id, user_id, mobile_hash, money) values (?, ?, ?, ?, ?)
     on conflict do nothing`,
    id,
    inviterId,
    userId,
    hashSecret(mobile),
    RED_PACKET,
  )
  return id
}
