/*
 * Keeps a full-text index of file names, with the file's id as `rowid`. `indexName` writes one
 * name, a trigger removes it with its row, and `completeNameIndex` catches up in batches.
 */
import type { Database } from '../../core/database'
import { PAIR_TOKENS, pairsIn } from '../../core/pairs'

const FILE = 2
const MOST_AT_ONCE = 10_000

/** The names of files. */
export const nameIndexTables = `
  create virtual table if not exists drive_search using fts5 (
    pairs, content = '', contentless_delete = 1, ${PAIR_TOKENS}
  );
  create trigger if not exists search_forgets_file after delete on drive_items when old.type = ${FILE} begin
    delete from drive_search where rowid = old.id;
  end;
`

export const indexName = (db: Database, id: number, name: string) =>
  db.run('insert or replace into drive_search (rowid, pairs) values (?, ?)', id, pairsIn(name.toLowerCase()))

/** Takes in the files that came before there was an index. */
export function completeNameIndex(db: Database): void {
  // Goes on behind the highest id in the index, or from 0 when it is empty; files below that id
  // count as done.
  const last = db.get<{ id: number }>('select rowid as id from drive_search order by rowid desc limit 1')
  for (let done = last?.id ?? 0; ;) {
    const files = db.all<{ id: number; name: string }>(
      `select id, name from drive_items where id > ? and type = ${FILE} order by id limit ?`,
      done,
      MOST_AT_ONCE,
    )
    if (!files.length) return
    // One transaction for each batch, so an interrupted run loses only the current one and resumes
    // there.
    db.transaction(() => files.forEach(({ id, name }) => indexName(db, id, name)))
    done = files.at(-1)!.id
  }
}
