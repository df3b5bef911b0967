import type { FormRecordDetails } from '../../../src/service/types/formRecord'
import type { Database } from '../../core/database'
import { nextId } from '../../core/ids'
import { dayOf, now, showTime, startOf } from '../../core/time'

/** What came back of deposits, or was set off against something owed. */
export const depositTables = `
  create table if not exists deposit_returns (
    id integer primary key,
    record_id integer not null references form_records (id) on delete cascade,
    -- 0 退还, 1 冲抵.
    type integer not null,
    money text not null,
    remark text not null,
    day text not null,
    created_by integer not null,
    created_at integer not null
  );
  create index if not exists returns_of_deposit on deposit_returns (record_id);
`

/** What has been settled of a deposit, but for one entry that is about to change. */
export const returnedOf = (db: Database, recordId: number, exceptId = 0): number =>
  db.get<{ sum: number }>(
    'select round(total(money), 2) as sum from deposit_returns where record_id = ? and id <> ?',
    recordId,
    exceptId,
  )!.sum

export const returnsOf = (
  db: Database,
  recordId: number,
): Pick<FormRecordDetails, 'settlement_return_log' | 'sum_money'> => ({
  settlement_return_log: db
    .all<{
      id: number
      type: number
      money: string
      remark: string
      time_str: string
      username: string
      created_at: number
    }>(
      `select d.id, d.type, d.money, d.remark, d.day as time_str, coalesce(u.username, '') as username, d.created_at
       from deposit_returns d left join users u on u.id = d.created_by where d.record_id = ? order by d.day desc, d.id desc`,
      recordId,
    )
    .map(({ created_at, ...entry }) => ({ ...entry, create_time_str: showTime(created_at) })),
  sum_money: returnedOf(db, recordId),
})

/** An entry of the sample company, in the name of whoever lodged the deposit: on the day when it was due, if that is past. */
export function returnSample(db: Database, recordId: number, money: number, due: string): void {
  const time = Math.min(startOf(due)! + 3 * 3600, now() - 7 * 24 * 3600)
  db.run(
    `insert into deposit_returns (id, record_id, type, money, remark, day, created_by, created_at)
     select ?, id, ?, ?, ?, ?, created_by, ? from form_records where id = ?`,
    nextId(db),
    recordId % 2,
    String(money),
    recordId % 2 ? '冲抵当月租金' : '已退回基本户',
    dayOf(time),
    time,
    recordId,
  )
}
