/*
 * Brings a copy of the sample folder into an older state and checks that createApp leads it back
 * to the shape it had. The shape is taken first, then rules and columns are dropped through a
 * connection that stays open beside the app, and the same query is compared after the start.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { createApp } from './app'
import { Database } from './core/database'
import { copySample } from './testing/sampleFolder'

const dataDir = mkdtempSync(join(tmpdir(), 'older-'))
afterAll(() => rmSync(dataDir, { recursive: true, force: true }))

const shapeOf = (db: Database) => ({
  columns: db
    .all<{ column: string }>(
      `select t.name || '.' || c.name as column from pragma_table_list t, pragma_table_info(t.name) c
       where t.schema = 'main' and t.type = 'table' order by 1`,
    )
    .map(({ column }) => column),
  rules: db.all(`select name, sql from sqlite_master where type in ('trigger', 'index') order by name`),
  rows: db.get(
    `select (select count(*) from users) as users, (select count(*) from form_records) as records,
       (select count(*) from applications) as applications`,
  ),
})

test('a data folder whose tables have got columns and rules since starts, and is as a new one', async () => {
  await copySample(dataDir)
  const db = new Database(join(dataDir, 'service.db'))
  const shape = shapeOf(db)
  // This row comes after the shape was taken, so the count of applications fits again only if the
  // start brings it down by one.
  db.exec(`insert into applications (id, side, title) values (999, 'company', '早期应用')`)
  // Indexes that SQLite makes by itself for unique and primary keys have no sql and can't be
  // dropped, so they are left out.
  for (const { type, name } of db.all<{ type: string; name: string }>(
    `select type, name from sqlite_master where type in ('trigger', 'index') and sql is not null`,
  )) {
    db.exec(`drop ${type} "${name}"`)
  }
  db.exec('pragma foreign_keys = off')
  let dropped = 0
  // A Map keeps the last entry for a key, so each table loses at most one column, the last by
  // name.
  for (const [table, column] of new Map(
    shape.columns.map((column) => column.split('.') as [string, string]),
  )) {
    // Keys stay: no table has ever got one later.
    try {
      db.exec(`alter table "${table}" drop column "${column}"`)
      dropped++
    } catch {
      continue
    }
  }
  expect(dropped).toBeGreaterThan(20)
  // An index that the shape doesn't know: the start has to remove it too, or the rules differ.
  db.exec('create index left_over on users (username); pragma foreign_keys = on')

  const app = await createApp({ dataDir, sample: false, print: () => {} })
  expect(shapeOf(db)).toEqual(shape)
  db.close()
  await app.close()
})
