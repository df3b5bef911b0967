/*
 * Adds up the invoices that lie in folders, for the list of folders, for the check before one is
 * deleted and for the totals over a filtered list. An invoice belongs to a folder when its ext1
 * holds the folder's id as text and both are in the same project; deleted invoices don't count.
 * The totals take their conditions as SQL on the alias r, and the values of those conditions come
 * before the form id, in the order of the placeholders.
 */
import type { FormRecord, SumByStatus } from '../../../src/service/types/formRecord'
import type { Database } from '../../core/database'
import { refuse } from '../../core/reply'
import { showTime } from '../../core/time'
import type { Conditions } from '../forms/conditions'
import type { StoredRecord } from '../forms/records'
import { sumOf } from '../forms/tables'
import { templateOf } from '../forms/templates'

/** What each invoice folder holds: its special and ordinary invoices, and their sums. */
export function invoicesIn(db: Database, folders: StoredRecord[]): Map<number, Partial<FormRecord>> {
  // Needs at least one folder, and all of them from one company, as that is taken from the first.
  // Projects and folder ids are filtered separately, so a group may pair a project with a folder
  // of another one; such a key is never looked up below.
  const sums = db.all<{
    folder: string
    latest: number
    special: number
    ordinary: number
    price_1: number
    price_2: number
  }>(
    `select project_id || '/' || ext1 as folder, max(updated_at) as latest, sum(ext6 = '2') as special, sum(ext6 <> '2') as ordinary,
       ${sumOf('price1')} as price_1, ${sumOf('price2')} as price_2
     from form_records where company_id = ? and form_id = ? and deleted_at is null
       and project_id in (select value from json_each(?)) and ext1 in (select cast(value as text) from json_each(?))
     group by project_id, ext1`,
    folders[0]!.company_id,
    templateOf('收发票').id,
    JSON.stringify([...new Set(folders.map((folder) => folder.project_id))]),
    JSON.stringify(folders.map((folder) => folder.id)),
  )
  const found = new Map(sums.map((sum) => [sum.folder, sum]))
  return new Map(
    folders.map(({ id, project_id }) => {
      // A folder without invoices has no group, so it gets zeros here and no time of a latest
      // invoice, which leaves its own in place where the two are merged.
      const {
        latest = 0,
        special = 0,
        ordinary = 0,
        price_1 = 0,
        price_2 = 0,
      } = found.get(`${project_id}/${id}`) ?? {}
      return [
        id,
        {
          group_count_50: { zhuanyong: special, putong: ordinary },
          group_sum_50: { price_1, price_2 },
          // Their list shows it as the time of the latest invoice.
          ...(latest > 0 && { updatetime_str: showTime(latest) }),
        },
      ]
    }),
  )
}

/** A folder goes when its invoices are gone. */
export function requireEmpty(db: Database, folder: StoredRecord): void {
  // Counts decide, not sums: invoices of 100 and -100 add up to 0, yet the folder isn't empty.
  const { zhuanyong = 0, putong = 0 } = invoicesIn(db, [folder]).get(folder.id)?.group_count_50 ?? {}
  if (zhuanyong + putong) refuse('当前发票夹内有发票暂不支持删除')
}

/** What lies in all folders that match. The invoices are looked for in the books of those folders alone. */
export const sumsOfInvoices = (db: Database, folders: Conditions): SumByStatus[] =>
  db.all<SumByStatus>(
    `with folders as materialized (
       select r.company_id, r.project_id, cast(r.id as text) as id from form_records r where ${folders}
     )
     select i.check_status, ${sumOf('price1')} as sum_price_1, ${sumOf('price2')} as sum_price_2
     from (select distinct company_id, project_id from folders) place cross join form_records i
       on i.company_id = place.company_id and i.form_id = ? and i.project_id = place.project_id
     where (i.project_id, i.ext1) in (select project_id, id from folders) and i.deleted_at is null group by i.check_status`,
    ...folders.values,
    templateOf('收发票').id,
  )
