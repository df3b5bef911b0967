import type { Database } from './database'
import { nextId } from './ids'

/** Stores a row, with a new id unless it brings one. */
export function insert(db: Database, table: string, row: Record<string, string | number>): number {
  const id = row.id ?? nextId(db)
  const values = { ...row, id }
  const names = Object.keys(values)
  db.run(
    `insert into ${table} (${names.join(', ')}) values (${names.map(() => '?').join(', ')})`,
    ...Object.values(values),
  )
  return Number(id)
}
