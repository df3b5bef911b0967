/*
 * Checks that createTables brings a database with an older schema to a newer one and keeps its
 * rows. Each test starts from a fresh in-memory database holding one book and one page, applies an
 * edited copy of the older schema through update, then looks at rows, triggers and the index.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { Database } from './database'
import { createTables } from './tables'

const older = `
  create table if not exists books (id integer primary key, title text not null, old_name text not null);
  create table if not exists pages (id integer primary key, book_id integer references books on delete cascade);
  create index if not exists pages_by_book on pages (id);
  create trigger if not exists page_added after insert on pages begin
    update books set title = '旧' where id = new.book_id;
  end;
  create trigger if not exists page_gone after delete on pages begin delete from books; end;
`

let db: Database
// Inserting the page fires page_added, so the title is already 旧, not 签证单, when a test begins.
beforeEach(() => {
  db = new Database(':memory:')
  createTables(db, older)
  db.exec(`insert into books values (1, '签证单', '签'); insert into pages values (7, 1)`)
})
afterEach(() => db.close())

/** The older tables with these columns in place of what belongs to a book. */
function update(columns: string, rule = '新') {
  // A replace that finds no match changes nothing and raises no error, so these texts must stay in
  // step with older.
  const sql = older
    .replace('old_name text not null', columns)
    .replace('pages (id);', 'pages (book_id);')
    .replace('旧', rule)
    .replace(/create trigger if not exists page_gone.*/, '')
  // The second run meets tables that already fit and must leave them alone.
  createTables(db, sql)
  createTables(db, sql)
  return db.get('select * from books')
}

test.each([
  [`old_name text not null, state text default '草稿', price real`, { state: '草稿', price: null }],
  ['old_name text not null, note text not null, count integer not null', { note: '', count: 0 }],
  ['old_name text not null, at integer not null default (unixepoch())', { at: expect.any(Number) }],
  // One that needn't be filled any more, and one that has got another name.
  ['old_name text', {}],
  ['new_name text not null', { new_name: '' }],
])('an older data folder gets the columns of "%s" and keeps its rows', (columns, added) => {
  expect(update(columns)).toEqual({ id: 1, title: '旧', old_name: '签', ...added })
  // Page 7 would vanish by cascade if books were dropped while foreign keys are on.
  expect(db.all('select * from pages')).toEqual([{ id: 7, book_id: 1 }])
  // A column with a default doesn't end in "not null", so for the unixepoch() case the insert
  // names only title.
  const needed = columns.split(', ').filter((column) => /not null$/.test(column))
  const names = ['title', ...needed.map((column) => column.split(' ')[0])]
  expect(db.run(`insert into books (${names.join()}) values (${names.map(() => "''").join()})`)).toBe(1)
})

test('changed rules reach it, and those that are gone end', () => {
  update('old_name text')
  db.exec('insert into pages values (8, 1)')
  expect(db.get('select title from books')).toEqual({ title: '新' })
  db.exec('delete from pages')
  expect(db.all('select id from books')).toEqual([{ id: 1 }])
  expect(db.get(`select sql from sqlite_master where name = 'pages_by_book'`)).toEqual({
    sql: 'CREATE INDEX pages_by_book on pages (book_id)',
  })
  // The cascade shows that foreign keys are on again and that pages still refers to books after
  // its rebuilding.
  db.exec('insert into pages values (9, 1); delete from books')
  expect(db.all('select * from pages')).toEqual([])
})
