/*
 * Defines the tables for income and withdrawals and works out balances from them. sumsOf reads the
 * three sums in one query, and the other functions derive from them what is free, earned and paid
 * out. A new row or a changed status therefore shows at once, with no stored total to keep in
 * step.
 */
import type { Database } from '../../../core/database'
import { IN_REVIEW, PAID, REFUSED } from './withdrawalStates'

/** Amounts are kept in cents. What a user has is never stored: it follows from what came in and what was withdrawn. */
export const balanceTables = `
  create table if not exists referral_income (
    id integer primary key,
    user_id integer not null references users on delete cascade,
    money integer not null check (money > 0),
    -- The invitation whose red packet it is, which can be opened once; null for a share of an order.
    invitation_id integer unique references invitations on delete cascade,
    order_sn text not null default '',
    -- Who has placed the order.
    info text not null default '',
    created_at integer not null default (unixepoch())
  );
  create index if not exists referral_income_of_user on referral_income (user_id);

  create table if not exists withdrawals (
    id integer primary key,
    user_id integer not null references users on delete cascade,
    -- 1 WeChat, 2 Alipay
    type integer not null,
    money integer not null check (money > 0),
    account text not null default '',
    realname text not null default '',
    -- 1 paid, 2 in review, 3 refused
    status integer not null default 2,
    -- Names the call, so that a repeat of it withdraws nothing.
    request_id text,
    review_hash text unique,
    created_at integer not null default (unixepoch()),
    unique (user_id, request_id)
  );
`

/**
 * In cents. withdrawn covers paid withdrawals and those in review, so paid is a part of it.
 */
interface Sums {
  income: number
  paid: number
  withdrawn: number
}

/**
 * The aggregates have no group by and so yield one row even for a user without withdrawals, which
 * is why the result can't be missing. A sum over no rows is null, and coalesce makes it 0.
 */
function sumsOf(db: Database, userId: number): Sums {
  return db.get<Sums>(
    `select coalesce((select sum(money) from referral_income where user_id = ?1), 0) as income,
       coalesce(sum(money) filter (where status = ${PAID}), 0) as paid,
       coalesce(sum(money) filter (where status <> ${REFUSED}), 0) as withdrawn
     from withdrawals where user_id = ?1`,
    userId,
  )!
}

/** What a user can withdraw, in cents. */
export function freeBalance(db: Database, userId: number): number {
  // Money in review is already taken off: of 880 with 500 in review, 380 are free. Once that
  // withdrawal is refused it drops out of the sum, and 880 are free again.
  const { income, withdrawn } = sumsOf(db, userId)
  return income - withdrawn
}

/** A part of his money is on its way, and comes back when it is refused. */
export const isUnderReview = (db: Database, userId: number): boolean =>
  Boolean(db.get(`select 1 from withdrawals where user_id = ? and status = ${IN_REVIEW}`, userId))

export function balancesOf(db: Database, userId: number) {
  // all_balance is everything ever earned and doesn't shrink: 880 earned and 500 paid give 3.80,
  // 8.80 and 5.00.
  const { income, paid, withdrawn } = sumsOf(db, userId)
  return { free_balance: yuan(income - withdrawn), all_balance: yuan(income), out_balance: yuan(paid) }
}

export const yuan = (cents: number): string => (cents / 100).toFixed(2)
