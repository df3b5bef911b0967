import { expect, test } from 'vitest'
import { Database } from './database'
import { createTables } from './tables'

test('an older data folder gets new columns and keeps its rows', () => {
  const db = new Database(':memory:')
  createTables(db, 'create table if not exists books (id integer primary key, title text not null)')
  db.run('insert into books (id, title) values (1, ?)', '签证单')
  const newer = `
    create table if not exists books (
      id integer primary key, title text not null, state text not null default '草稿', price real
    );
    create index if not exists books_by_state on books (state);
    create table if not exists pages (id integer primary key);`
  createTables(db, newer)
  createTables(db, newer)
  expect(db.get('select * from books')).toEqual({ id: 1, title: '签证单', state: '草稿', price: null })
  expect(db.all('select * from pages')).toEqual([])
  db.close()
})
