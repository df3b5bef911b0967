import type { Database } from '../../core/database'
import type { Service } from '../../core/family'
import { holding, PAIR_TOKENS, pairsIn } from '../../core/pairs'

/** Finds records by any piece of their text without reading them. */
export const searchTables = `
  -- It took each value by itself, so that "镀锌钢管 DN100" wasn't found.
  drop table if exists form_search;
  -- It lacked the names of records.
  drop table if exists record_search;
  create virtual table if not exists record_texts using fts5 (
    place,
    pairs,
    content = '', contentless_delete = 1, ${PAIR_TOKENS}
  );
  create trigger if not exists search_forgets_record after delete on form_contents begin
    delete from record_texts where rowid = old.record_id;
  end;
`

const MOST_AT_ONCE = 10_000

/** The words that say where a record lies. */
export const ofProject = (companyId: number, projectId: number) => `p${companyId}_${projectId}`
export const ofForm = (companyId: number, formId: number) => `f${companyId}_${formId}`

/** Writes the names and texts of records into the index, in place of what stood there. */
export function indexRecords(db: Database, ids: number[]): void {
  const records = db.all<{ id: number; place: string; name: string; text: string }>(
    `select r.id, 'p' || r.company_id || '_' || r.project_id || ' f' || r.company_id || '_' || r.form_id as place,
       r.name, c.search_text as text
     from json_each(?) wanted join form_records r on r.id = wanted.value join form_contents c on c.record_id = r.id`,
    JSON.stringify(ids),
  )
  db.run(
    `insert or replace into record_texts (rowid, place, pairs)
     select value ->> 0, value ->> 1, value ->> 2 from json_each(?)`,
    JSON.stringify(
      records.map(({ id, place, name, text }) => [id, place, pairsIn(`${name.toLowerCase()}\n${text}`)]),
    ),
  )
}

/** Takes in the records that came before there was an index. That can take minutes, and says how far it has come. */
export function completeSearchIndex(db: Database, print?: Service['print']): void {
  let count = 0
  const last = db.get<{ id: number }>('select rowid as id from record_texts order by rowid desc limit 1')
  for (let done = last?.id ?? 0; ;) {
    const records = db.all<{ id: number }>(
      'select record_id as id from form_contents where record_id > ? order by record_id limit ?',
      done,
      MOST_AT_ONCE,
    )
    if (!records.length) return
    indexRecords(
      db,
      records.map(({ id }) => id),
    )
    done = records.at(-1)!.id
    count += records.length
    if (records.length === MOST_AT_ONCE) print?.(`正在建立搜索索引，已完成 ${count} 条记录`)
  }
}

/** The query that finds the records at these places whose text holds the piece, or all of them without one. */
export function matching(places: string[], piece: string): string {
  const found = [piece, ...linesOfSum(piece).map((line) => ` ${line} `)].map(holding).filter(Boolean)
  return `place : (${places.join(' OR ')})${found.length ? ` AND pairs : (${found.join(' OR ')})` : ''}`
}

/** What a record may hold for a sum as pages show it, such as "-¥1,234.50". Part of a line would be any number. */
export function linesOfSum(shown: string): string[] {
  if (!/^[+-]?(?=.*[¥￥,.])[¥￥]?\d+(,\d{3})*(\.\d\d)?$/.test(shown)) return []
  const sum = Number(shown.replace(/[^\d.]/g, ''))
  return [String(sum), sum.toFixed(2)].flatMap((line) => [line, `-${line}`])
}
