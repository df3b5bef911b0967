/*
 * Writes sample ledgers of both kinds into a project in one call, with their types, uses and
 * lines. The kinds share one loop and differ only in names, types and base price, while the
 * counters determine the rest. Parents are inserted before the rows that carry their ids.
 */
import { countPriceFun } from '../../../../src/service/lineCost'
import type { Database } from '../../../core/database'
import { insert } from '../../../sample/insert'
import { machines, parts, phone, teams, yards } from '../../records/samples/registers'
import { day, nth, seconds, type RecordWriter } from '../../../sample/writer'

const trades = ['木工', '钢筋工', '砌筑工', '抹灰工', '架子工', '杂工']

const kinds = [
  { kind: 'labour', names: teams, types: trades, price: 320 },
  { kind: 'machinery', names: yards, types: machines, price: 1_600 },
]

/** The ledgers with priced types and a day's use every few days. */
export function addLedgers(db: Database, { companyId, projectId }: RecordWriter): void {
  // The member with the lowest id becomes the author of everything below; a project without
  // members makes this throw.
  const { author } = db.get<{ author: number }>(
    'select user_id as author from project_members where project_id = ? order by id limit 1',
    projectId,
  )!
  for (let number = 0; number < 18; number++) {
    // Each number produces a labour ledger and then a machinery ledger, so the two kinds are
    // inserted in turn and share the same phone.
    for (const { kind, names, types, price } of kinds) {
      const section = number < names.length ? '' : `（${Math.floor(number / names.length) + 1} 标段）`
      const ledger_id = insert(db, 'ledgers', {
        kind,
        company_id: companyId,
        project_id: projectId,
        title: `${nth(names, number)}${section}`,
        relate_man: nth(['赵大勇', '马德福', '李强'], number),
        relate_phone: phone(number),
        created_by: author,
      })
      // The last type is used without a price.
      const priced = [price, price + 40, 0].map((cost, sort) => {
        // Machinery types cost 1600, 1640 and nothing, with 1600 / 8 = 200 as work_add for the
        // first two. Status 1 goes only to types with a price.
        const id = insert(db, 'ledger_types', {
          ledger_id,
          type_name: nth(types, number + sort),
          sort,
          work_day: cost ? String(cost) : '',
          work_add: cost ? String(price / 8) : '',
          status: cost ? 1 : 0,
        })
        return { id, rates: cost ? { work_day: String(cost), work_add: String(price / 8) } : undefined }
      })
      for (let time = 0; time < 2 + (number % 12); time++) {
        // Times 0 to 5 switch between the two priced types, time 6 takes the unpriced one, and
        // time 7 goes back to the second.
        const type = nth(priced, time % 7 === 6 ? 2 : time % 2)
        const [days, hours] = [1 + (time % 3), time % 4]
        const use_time = day(95 + number * 3 + time * 19)
        const created_at = seconds(use_time) + 36_000
        const use = {
          work_day_num: String(days),
          work_add_num: String(hours),
          has_other_price: 0,
          other_price: '',
        }
        // The use has to exist before its line, which the nested insert ensures. DESC is a
        // reserved word in SQL, hence the quotes inside the key.
        insert(db, 'ledger_lines', {
          use_time_id: insert(db, 'ledger_uses', { ledger_id, use_time, created_by: author, created_at }),
          work_type_id: type.id,
          num: String(2 + (time % 4)),
          ...use,
          ...(type.rates && { ...type.rates, price_count: String(countPriceFun(use, type.rates)) }),
          '"desc"': nth(parts, number + time),
        })
      }
    }
  }
}
