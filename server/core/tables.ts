import { Database } from './database'

interface Column {
  name: string
  type: string
  notnull: number
  dflt_value: string | null
}

const columnsOf = (db: Database, table: string) =>
  db.all<Column>('select name, type, "notnull", dflt_value from pragma_table_info(?)', table)

/** Creates what is missing. An older data folder also gets the columns that have been added since. */
export function createTables(db: Database, sql: string): void {
  const wanted = new Database(':memory:')
  wanted.exec(sql)
  for (const { name: table } of wanted.all<{ name: string }>(
    "select name from sqlite_master where type = 'table'",
  )) {
    const existing = new Set(columnsOf(db, table).map(({ name }) => name))
    if (!existing.size) continue
    for (const column of columnsOf(wanted, table).filter(({ name }) => !existing.has(name))) {
      db.exec(`alter table ${table} add column ${definitionOf(column)}`)
    }
  }
  wanted.close()
  db.exec(sql)
}

function definitionOf({ name, type, notnull, dflt_value }: Column): string {
  return `${name} ${type}${notnull ? ' not null' : ''}${dflt_value === null ? '' : ` default ${dflt_value}`}`
}
