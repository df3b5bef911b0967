/*
 * Keeps the stock of project departments in tables of its own: a row per material with running
 * figures, and the entries that records have made to it. `followRecord` compares what a record
 * moves now with the entries it left before, writes the difference and hands old and new
 * quantities to `count`, which moves the figures. Entries are written first, because `count` reads
 * their number and the oldest receipt from the table. It can still refuse at that point, so the
 * whole belongs in one transaction.
 */
import { plus } from '../../../../src/service/decimals'
import type { Database } from '../../../core/database'
import type { Call } from '../../../core/family'
import { Refusal, refuse } from '../../../core/reply'
import { now } from '../../../core/time'
import { findRecord } from '../../forms/records'
import { templateOf } from '../../forms/templates'
import { movementsOf, type Kind, type Movement } from './movements'

/**
 * `received` and `sum` are carried forward by each change, while `log_count` and `first_receipt`
 * are read anew from the entries.
 */
export const stockTables = `
  -- What a project department has of one material.
  create table if not exists stock_items (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    project_id integer not null references projects on delete cascade,
    material_id integer not null,
    -- What the library says about the material; the fields as JSON text.
    name text not null default '',
    search_text text not null default '',
    data_object text not null default '[]',
    -- All that was ever received, and what is there now.
    received real not null default 0,
    sum real not null default 0,
    log_count integer not null default 0,
    -- The record that holds the alarm value: the oldest receipt.
    first_receipt integer not null default 0,
    updated_by integer not null default 0,
    updated_at integer not null default 0,
    unique (project_id, material_id)
  );
  create index if not exists items_of_material on stock_items (material_id);

  -- What records have done to an item.
  create table if not exists stock_entries (
    id integer primary key,
    item_id integer not null references stock_items on delete cascade,
    record_id integer not null,
    line integer not null,
    kind text not null,
    num real not null,
    user_id integer not null,
    created_at integer not null
  );
  create index if not exists entries_of_item on stock_entries (item_id, created_at);
  create index if not exists entries_of_record on stock_entries (record_id);
`

export type Author = Pick<Call, 'db' | 'user'>

interface Entry extends Movement {
  id: number
  user_id: number
}

/**
 * A return raises what is there, but not what was ever received.
 */
const isIncoming = (kind: Kind) => kind === 'receipt' || kind === 'return'

/** Brings the stock in step with a record that is new, changed, deleted or restored, or refuses what isn't there. */
export function followRecord(author: Author, recordId: number, at = now()): void {
  const { db } = author
  const record = findRecord(db, recordId)
  // A record that is gone or deleted moves nothing, so its former quantities are merely taken
  // back.
  const movements = record && !record.deleted_at ? movementsOf(db, record) : []
  const before = entriesOf(db, recordId)
  // A loan and a return can share a line, as `0/loan` and `0/return`.
  const placeOf = ({ line, kind }: Movement) => `${line}/${kind}`
  const known = new Map(before.map((entry) => [placeOf(entry), entry]))
  for (const movement of movements) {
    const entry = known.get(placeOf(movement))
    // A corrected entry keeps its place in the history.
    if (entry) {
      // The line may name another item by now; the time and the user of the entry stay.
      db.run(
        'update stock_entries set item_id = ?, num = ? where id = ?',
        movement.item_id,
        movement.num,
        entry.id,
      )
      known.delete(placeOf(movement))
    } else {
      addEntry(author, recordId, movement, at)
    }
  }
  // What is left in the map has no movement any more.
  for (const { id } of known.values()) db.run('delete from stock_entries where id = ?', id)
  // A receipt of 0.3 that is corrected to 0.2 arrives as -0.3 and 0.2, a change of -0.1. Old
  // entries carry their old item, so an item that the record has left is put right too.
  count(author, [...before.map((entry) => ({ ...entry, num: -entry.num })), ...movements], at)
}

export const entriesOf = (db: Database, recordId: number): Entry[] =>
  db.all<Entry>(
    'select id, item_id, line, kind, num, user_id from stock_entries where record_id = ? order by id',
    recordId,
  )

/**
 * Writes the history alone; the figures move when `count` gets the same movement.
 */
export function addEntry({ db, user }: Author, recordId: number, movement: Movement, at: number): void {
  const { item_id, line, kind, num } = movement
  db.run(
    `insert into stock_entries (item_id, record_id, line, kind, num, user_id, created_at)
     values (?, ?, ?, ?, ?, ?, ?)`,
    item_id,
    recordId,
    line,
    kind,
    num,
    user.id,
    at,
  )
}

/** Adds movements to the figures of their items; one that is taken back has a negative quantity. */
export function count({ db, user }: Author, movements: Movement[], at: number): void {
  for (const itemId of new Set(movements.map(({ item_id }) => item_id))) {
    // Old and new quantities are netted per item before the check, so no value in between can
    // refuse a correction.
    const ofItem = movements.filter(({ item_id }) => item_id === itemId)
    const item = db.get<{ name: string; received: number; sum: number }>(
      'select name, received, sum from stock_items where id = ?',
      itemId,
    )!
    const change = plus(...ofItem.map(({ kind, num }) => (isIncoming(kind) ? num : -num)))
    const sum = plus(item.sum, change)
    // A change that takes nothing away passes, whatever the sum is. The decimal sums matter here:
    // 0.3 less 0.1 and 0.2 has to be exactly 0, not a trace below it.
    if (change < 0 && sum < 0) refuse(`“${item.name}”库存不足，现有 ${item.sum}`)
    // `max` keeps the later time, since `buildStock` counts records with their old creation times.
    db.run(
      `update stock_items set received = ?2, sum = ?3, updated_by = ?4, updated_at = max(updated_at, ?5),
         log_count = (select count(*) from stock_entries where item_id = ?1),
         first_receipt = coalesce(
           (select record_id from stock_entries where item_id = ?1 and kind = 'receipt' order by created_at, id limit 1),
           0)
       where id = ?1`,
      itemId,
      plus(item.received, ...ofItem.map(({ kind, num }) => (kind === 'receipt' ? num : 0))),
      sum,
      user.id,
      at,
    )
  }
}

/** An older data folder has records, and no stock that was kept beside them. */
export function buildStock(db: Database): void {
  // As soon as there is one item, the records aren't gone through again.
  if (db.get('select 1 from stock_items')) return
  // Receipts come first because they create the items: a loan or an issue of an unknown item is
  // refused, and so is one that exceeds the stock.
  for (const title of ['库存', '借用/归还', '领用'] as const) {
    const records = db.all<{ id: number; created_by: number; created_at: number }>(
      'select id, created_by, created_at from form_records where form_id = ? and deleted_at is null',
      templateOf(title).id,
    )
    for (const { id, created_by, created_at } of records) {
      const author = { db, user: { id: created_by, username: '', mobile: '' } }
      try {
        // With a transaction for each record, a refusal undoes that record and leaves those before
        // it.
        db.transaction(() => followRecord(author, id, created_at))
      } catch (error) {
        // What nobody could save today moves nothing.
        if (!(error instanceof Refusal)) throw error
      }
    }
  }
}
