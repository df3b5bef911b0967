/*
 * Fills the referral tables for one inviter, boss, with a history that hangs together. Invitations
 * come first because the packet income stores their ids; order income and withdrawals follow and
 * depend only on the boss's id. Dates count back from a single now. The users named here must
 * already be in the database.
 */
import { insert } from '../../core/insert'
import type { Sample } from '../../sample/sample'
import { addInvitation } from './referral/invitations'

const DAY = 86_400
/** They have registered, and belong to no company yet. */
const newcomers = ['罗小军', '谢婷']
const colleagues = ['韩冬', '冯建国', '宋立军', '曹磊', '方志远']

const orders: [buyer: string, order: string, cents: number][] = [
  ['韩冬 企业版一年', 'QH202611040017', 19_800],
  ['冯建国 网盘扩容 500GB', 'QH202611180032', 3_600],
  ['宋立军 网盘扩容 200GB', 'QH202612090008', 1_800],
]

const withdrawals = [
  { type: 2, money: 10_000, status: 1, days: 24 },
  { type: 2, money: 5_000, status: 3, days: 15 },
  { type: 2, money: 3_000, status: 2, days: 2 },
]

/** What invitations have earned the people whose accounts the console shows first. */
export const sampleReferral: Sample = ({ db }) => {
  const now = Math.floor(Date.now() / 1000)
  // The lookup takes a name for granted: without a matching user there is no id to read. Among
  // namesakes the lowest id comes first.
  const idOf = (name: string) =>
    db.get<{ id: number }>('select id from users where username = ? order by id', name)!.id
  const boss = idOf('陈建华')

  const invitations = [...colleagues, ...newcomers].map((name, index) => {
    const id = addInvitation(db, boss, idOf(name))
    // Index 0 falls 60 days back and index 6 falls 12 days back, so the invitations run from
    // oldest to newest. The date goes in by a separate update because addInvitation is given no
    // date.
    const created_at = now - (60 - index * 8) * DAY
    db.run('update invitations set created_at = ? where id = ?', created_at, id)
    return { id, created_at }
  })
  // The first packets are open already; the next ones wait.
  for (const { id, created_at } of invitations.slice(0, 3)) {
    insert(db, 'referral_income', {
      user_id: boss,
      money: 880,
      invitation_id: id,
      created_at: created_at + DAY,
    })
  }
  orders.forEach(([info, order_sn, money], index) =>
    insert(db, 'referral_income', {
      user_id: boss,
      money,
      order_sn,
      info,
      created_at: now - (50 - index * 14) * DAY,
    }),
  )
  // days is split off so that the spread row carries only columns. The three sums come to 18,000
  // against an income of 27,840; keep them below it when changing amounts.
  for (const { days, ...withdrawal } of withdrawals) {
    insert(db, 'withdrawals', {
      ...withdrawal,
      user_id: boss,
      account: '13800000001',
      realname: '陈建华',
      created_at: now - days * DAY,
    })
  }
}
