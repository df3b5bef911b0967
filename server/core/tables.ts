import { Database } from './database'

interface Column {
  name: string
  type: string
  notnull: number
  dflt_value: string | null
}

const columnsOf = (db: Database, table: string) =>
  db.all<Column>('select name, type, "notnull", dflt_value from pragma_table_info(?)', table)

const tablesOf = (db: Database) =>
  db.all<{ name: string; sql: string }>(
    `select t.name, m.sql from pragma_table_list t join sqlite_master m on m.name = t.name and m.type = 'table'
     where t.schema = 'main' and t.type = 'table' and m.name not like 'sqlite_%'`,
  )

/** What carries rules and speed, and can be made anew at any time. */
const rulesOf = (db: Database) =>
  db.all<{ type: string; name: string; sql: string }>(
    `select type, name, sql from sqlite_master where type in ('trigger', 'index') and sql is not null`,
  )

/**
 * Creates what is missing, and brings an older data folder to the same shape: it gets the columns, triggers and indexes
 * as they are now. Columns that are no longer known keep what they hold.
 */
export function createTables(db: Database, sql: string): void {
  const wanted = new Database(':memory:')
  wanted.exec(sql)
  // A table that is written anew takes the place of the old one without a word to those that refer to it.
  db.exec('pragma foreign_keys = off; pragma legacy_alter_table = on')
  db.transaction(() => {
    const current = new Set(rulesOf(wanted).map((rule) => rule.sql))
    for (const { type, name, sql } of rulesOf(db)) if (!current.has(sql)) db.exec(`drop ${type} "${name}"`)
    const existing = new Set(tablesOf(db).map(({ name }) => name))
    for (const table of tablesOf(wanted)) if (existing.has(table.name)) completeTable(db, wanted, table)
    db.exec(sql)
  })
  db.exec('pragma legacy_alter_table = off; pragma foreign_keys = on')
  wanted.close()
}

function completeTable(db: Database, wanted: Database, { name: table, sql }: { name: string; sql: string }) {
  const [columns, present] = [columnsOf(wanted, table), columnsOf(db, table)]
  const without = (some: Column[], others: Column[]) =>
    some.filter(({ name }) => !others.some((other) => other.name === name))
  const [added, former] = [without(columns, present), without(present, columns)]

  // A computed default can't be added to rows that exist, and nobody fills what needn't be filled any more.
  const isComputed = added.some(({ dflt_value }) => dflt_value?.includes('('))
  const required = present.filter(isRequired)
  if (!isComputed && !without(required, columns.filter(isRequired)).length) {
    for (const column of added) {
      const value = column.dflt_value ?? emptyValue(column)
      db.exec(
        `alter table ${table} add column "${column.name}" ${column.type}${column.notnull ? ' not null' : ''} default ${value}`,
      )
    }
    return
  }

  db.exec(`alter table ${table} rename to former_${table}; ${sql}`)
  for (const { name, type } of former) db.exec(`alter table ${table} add column "${name}" ${type}`)
  const filled = added.filter(isRequired)
  const names = present.map(({ name }) => `"${name}"`)
  db.exec(`
    insert into ${table} (${[...names, ...filled.map(({ name }) => `"${name}"`)].join()})
      select ${[...names, ...filled.map(emptyValue)].join()} from former_${table};
    drop table former_${table};
  `)
}

const isRequired = ({ notnull, dflt_value }: Column) => Boolean(notnull) && dflt_value === null

/** What stands in a new column of the rows that were there before. */
const emptyValue = ({ type, notnull }: Column) => (notnull ? (/text/i.test(type) ? "''" : '0') : 'null')
