import type { Place } from '../core/access'
import type { Database } from '../core/database'

/** The tables with their columns, but for those that only count ids or serve an index. */
export const tablesOf = (db: Database) =>
  db
    .all<{ name: string; columns: string }>(
      `select t.name, group_concat(c.name) as columns from pragma_table_list t, pragma_table_info(t.name) c
       where t.schema = 'main' and t.type = 'table' and t.name not like 'sqlite_%' and t.name <> 'ids' group by t.name`,
    )
    .map(({ name, columns }) => ({ name, columns: columns.split(',') }))

/** The ids of records of a project department and of its company: one of each table and kind. */
export function sampleIds(db: Database, projectId: number): number[] {
  return tablesOf(db).flatMap(({ name, columns }) => {
    if (!columns.includes('id')) return []
    const place = columns.includes('project_id') ? `where project_id in (0, ${projectId})` : ''
    const kinds = ['kind', 'project_id'].filter((column) => columns.includes(column)).join()
    return db
      .all<{ id: number }>(`select min(id) as id from ${name} ${place} ${kinds && `group by ${kinds}`}`)
      .flatMap(({ id }) => id ?? [])
  })
}

/** Notes every row that this connection writes from now on, until the writing is undone. */
export function watchWrites(db: Database): void {
  db.exec('create temp table writes (deed text, name text, owner integer, row text)')
  for (const { name, columns } of tablesOf(db)) {
    const owner = name === 'users' ? 'id' : columns.includes('user_id') ? 'user_id' : undefined
    const rowOf = (state: 'old' | 'new') =>
      `json_array(${columns.map((column) => `${state}."${column}"`).join()})`
    for (const deed of ['insert', 'update', 'delete']) {
      const state = deed === 'insert' ? 'new' : 'old'
      db.exec(`
        create temp trigger note_${deed}_${name} after ${deed} on main.${name}
        ${deed === 'update' ? `when ${rowOf('old')} <> ${rowOf('new')}` : ''} begin
          insert into writes values ('${deed}', '${name}', ${owner ? `${state}.${owner}` : 'null'}, ${rowOf(state)});
        end`)
    }
  }
}

/**
 * What was changed that isn't the user's own: rows that were there, and new ones that name one of the ids. What names his own
 * place, whose ids must be none that stand for anything else, is his.
 */
export function foreignWrites(db: Database, userId: number, ids: number[], own?: Place): string[] {
  const names = new RegExp(`[[,](${ids.join('|')})[\\],]`)
  const ownIds = Object.values(own ?? {}).map(String)
  return db
    .all<{ deed: string; name: string; row: string }>(
      'select deed, name, row from writes where owner is not ?',
      userId,
    )
    .filter(({ deed, row }) => deed !== 'insert' || names.test(row))
    .filter(({ row }) => !ownIds.some((id) => row.includes(id)))
    .map(({ deed, name, row }) => `${deed} ${name} ${row}`)
}

/** What was written in the rows of these records, unless they only stand in a row of the others. */
export function writesAbout(db: Database, ids: number[], others: number[]): string[] {
  const [about, but] = [ids, others].map((each) => new RegExp(`[[,](${each.join('|')})[\\],]`))
  return db
    .all<{ deed: string; name: string; row: string }>('select deed, name, row from writes')
    .filter(({ row }) => about!.test(row) && !but!.test(row))
    .map(({ deed, name, row }) => `${deed} ${name} ${row.slice(0, 200)}`)
}
