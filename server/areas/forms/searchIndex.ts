import type { Database } from '../../core/database'
import type { Service } from '../../core/family'
import { holding, PAIR_TOKENS, pairsIn } from '../../core/pairs'

/** Finds records by any piece of their text without reading them. */
export const searchTables = `
  -- It took each value by itself, so that "镀锌钢管 DN100" wasn't found.
  drop table if exists form_search;
  create virtual table if not exists record_search using fts5 (
    place,
    pairs,
    content = '', contentless_delete = 1, ${PAIR_TOKENS}
  );
  create trigger if not exists search_forgets_record after delete on form_contents begin
    delete from record_search where rowid = old.record_id;
  end;
`

const MOST_AT_ONCE = 10_000

/** The words that say where a record lies. */
export const ofProject = (companyId: number, projectId: number) => `p${companyId}_${projectId}`
export const ofForm = (companyId: number, formId: number) => `f${companyId}_${formId}`

/** Writes the texts of records into the index, in place of what stood there. */
export function indexRecords(db: Database, texts: { id: number; text: string }[]): void {
  db.run(
    `insert or replace into record_search (rowid, place, pairs)
     select r.id, 'p' || r.company_id || '_' || r.project_id || ' f' || r.company_id || '_' || r.form_id, t.value ->> 1
     from json_each(?) t join form_records r on r.id = t.value ->> 0`,
    JSON.stringify(texts.map(({ id, text }) => [id, pairsIn(text)])),
  )
}

/** Takes in the records that came before there was an index. That can take minutes, and says how far it has come. */
export function completeSearchIndex(db: Database, print?: Service['print']): void {
  let count = 0
  const last = db.get<{ id: number }>('select rowid as id from record_search order by rowid desc limit 1')
  for (let done = last?.id ?? 0; ;) {
    const texts = db.all<{ id: number; text: string }>(
      `select record_id as id, search_text as text from form_contents where record_id > ? order by record_id limit ?`,
      done,
      MOST_AT_ONCE,
    )
    if (!texts.length) return
    indexRecords(db, texts)
    done = texts.at(-1)!.id
    count += texts.length
    if (texts.length === MOST_AT_ONCE) print?.(`正在建立搜索索引，已完成 ${count} 条记录`)
  }
}

/** The query that finds the records at these places whose text holds the piece, or all of them without one. */
export function matching(places: string[], piece: string): string {
  const found = holding(piece)
  return `place : (${places.join(' OR ')})${found && ` AND pairs : ${found}`}`
}
