import type { FormRecord, SumByStatus } from '../../../src/service/types/formRecord'
import type { Database } from '../../core/database'
import { showTime } from '../../core/time'
import type { Conditions } from '../forms/conditions'
import type { StoredRecord } from '../forms/records'
import { sumOf } from '../forms/tables'
import { templateOf } from '../forms/templates'

/** What each invoice folder holds: its special and ordinary invoices, and their sums. */
export function invoicesIn(db: Database, folders: StoredRecord[]): Map<number, Partial<FormRecord>> {
  const sums = db.all<{
    folder: string
    latest: number
    special: number
    ordinary: number
    price_1: number
    price_2: number
  }>(
    `select ext1 as folder, max(updated_at) as latest, sum(ext6 = '2') as special, sum(ext6 <> '2') as ordinary,
       ${sumOf('price1')} as price_1, ${sumOf('price2')} as price_2
     from form_records where company_id = ? and form_id = ? and deleted_at is null
       and project_id in (select value from json_each(?)) and ext1 in (select cast(value as text) from json_each(?))
     group by ext1`,
    folders[0]!.company_id,
    templateOf('收发票')!.id,
    JSON.stringify([...new Set(folders.map((folder) => folder.project_id))]),
    JSON.stringify(folders.map((folder) => folder.id)),
  )
  const found = new Map(sums.map((sum) => [sum.folder, sum]))
  return new Map(
    folders.map(({ id }) => {
      const { latest = 0, special = 0, ordinary = 0, price_1 = 0, price_2 = 0 } = found.get(String(id)) ?? {}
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

/** What lies in all folders that match. */
export const sumsOfInvoices = (db: Database, folders: Conditions): SumByStatus[] =>
  db.all<SumByStatus>(
    `select i.check_status, ${sumOf('price1')} as sum_price_1, ${sumOf('price2')} as sum_price_2
     from form_records i where i.form_id = ? and i.deleted_at is null and (i.company_id, i.project_id, i.ext1) in (
       select r.company_id, r.project_id, cast(r.id as text) from form_records r where ${folders}
     ) group by i.check_status`,
    templateOf('收发票')!.id,
    ...folders.values,
  )
