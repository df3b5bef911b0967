import type { Database, Value } from './database'
import { nextId } from './ids'

type Row = Record<string, Value>

const quoted = (name: string) => `"${name}"`

/** Stores a row, with a new id unless it brings one. */
export function insert(db: Database, table: string, row: Row): number {
  const id = row.id ?? nextId(db)
  const values = { ...row, id }
  const names = Object.keys(values)
  db.run(
    `insert into ${table} (${names.map(quoted).join(', ')}) values (${names.map(() => '?').join(', ')})`,
    ...Object.values(values),
  )
  return Number(id)
}

/** Changes columns of the row with this id. */
export function update(db: Database, table: string, id: number, row: Row): void {
  const columns = Object.keys(row).map((name) => `${quoted(name)} = ?`)
  db.run(`update ${table} set ${columns.join(', ')} where id = ?`, ...Object.values(row), id)
}
