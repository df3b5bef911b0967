import type { Database } from './database'

/**
 * All kinds of records share one counter, because links between records name a kind that can overlap.
 * What the service brings along has fixed ids below the first.
 * People and memberships count in ranges of their own, so that a mix-up finds nothing instead of a stranger.
 */
const firstIds = {
  record: 1001,
  user: 100_000_001,
  companyMember: 200_000_001,
  projectMember: 300_000_001,
}

type IdKind = keyof typeof firstIds

export const idTable = `
  create table if not exists ids (kind text primary key, next integer not null) without rowid;
`

/** Rows that this code brings along, by their fixed ids. A row begun as a copy of another must not take its place. */
export function byFixedId<Row extends { id: number; title?: string; name?: string }>(
  rows: readonly Row[],
): Map<number, Row> {
  const found = new Map<number, Row>()
  for (const row of rows) {
    const other = found.get(row.id)
    if (other) throw new Error(`${nameIn(other)} and ${nameIn(row)} have the same id, ${row.id}`)
    found.set(row.id, row)
  }
  return found
}

const nameIn = (row: { title?: string; name?: string }) => row.title ?? row.name

/** Whether anything with this id is there, and not in a recycle bin. The tables of the search index don't count. */
export const isStored = (db: Database, id: number): boolean =>
  db
    .all<{ name: string; has_bin: 0 | 1 }>(
      `select name, exists (select 1 from pragma_table_info(t.name) where name = 'deleted_at') as has_bin
       from pragma_table_list t
       where type = 'table' and exists (select 1 from pragma_table_info(t.name) where name = 'id' and pk)`,
    )
    .some(({ name, has_bin }) =>
      db.get(`select 1 from "${name}" where id = ? ${has_bin ? 'and deleted_at is null' : ''}`, id),
    )

/** The next free id; with a count, the first of that many. */
export function nextId(db: Database, kind: IdKind = 'record', count = 1): number {
  const row = db.get<{ next: number }>(
    `insert into ids (kind, next) values (?1, ?2 + ?3)
     on conflict (kind) do update set next = next + ?3 returning next`,
    kind,
    firstIds[kind],
    count,
  )
  return (row as { next: number }).next - count
}
