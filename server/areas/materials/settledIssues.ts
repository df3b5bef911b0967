import { isSettled } from '../../../src/service/issueState'
import { moneyKinds } from '../../../src/service/moneyKinds'
import type { ColumnsChange } from '../../../src/service/types/formRecord'
import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { now, dayOf, startOf } from '../../core/time'
import { templateOf } from '../forms/templates'
import { noteOperation } from '../../core/operationRecords'
import { emptyColumns } from '../forms/columns'
import { fieldOf } from '../forms/fields'
import { addRecord, changeRecord, fieldsOfRecord, findRecord, type StoredRecord } from '../forms/records'
import { removeForGood } from '../forms/remove'

const LEDGER = '收支明细'

type Author = Pick<Call, 'db' | 'user'>

/**
 * The entries that were booked for an issue of material, also those in the recycle bin. Only the service writes the column
 * that says so; what the fields of an entry refer to counts for nothing.
 */
const bookedFor = (db: Database, issueId: number): number[] =>
  db
    .all<{ id: number }>(
      `select r.id from form_cites c join form_records r on r.id = c.record_id join form_records i on i.id = c.cited_id
       where c.cited_id = ?1 and r.cite_id = cast(?1 as text) and r.sz_source <> ''
         and r.company_id = i.company_id and r.project_id = i.project_id`,
      issueId,
    )
    .map(({ id }) => id)

/** The one that counts. */
const entryFor = ({ db }: Author, issue: { id: number }): StoredRecord | undefined =>
  bookedFor(db, issue.id)
    .map((id) => findRecord(db, id)!)
    .find(({ deleted_at }) => !deleted_at)

/** Books what was collected for an issue as income of its project department; its category is chosen there later. */
function bookIncome(call: Call, issue: StoredRecord): void {
  const template = templateOf(LEDGER)
  if (entryFor(call, issue)) return
  const today = dayOf(now())
  const source = `领用 ${issue.name}`
  const fields = structuredClone(template.object)
  const values = {
    收支类型: '收入',
    收款日期: today,
    收款金额: issue.price1,
    收款说明: `${source}（${issue.ext6}）`,
  }
  for (const [title, value] of Object.entries(values)) Object.assign(fieldOf(fields, title) ?? {}, { value })
  const columns = {
    ...emptyColumns(),
    check_status: String(moneyKinds.income.status),
    price1: issue.price1,
    ext3: String(startOf(today)),
    cite_id: String(issue.id),
  }
  const { company_id, project_id } = issue
  const id = addRecord(call, template, { company_id, project_id }, columns, fields)
  call.db.run('update form_records set sz_source = ? where id = ?', source, id)
  noteOperation(call, issue, id, `领用结算，新建了${LEDGER}`)
}

/**
 * A settled issue can still be corrected; what was collected for it then is another amount. Until then the amount stays as
 * the ledger has it, where somebody may have corrected it too.
 */
export function correctIncome(author: Author, before: StoredRecord): void {
  const { price1 } = findRecord(author.db, before.id)!
  const entry = price1 !== before.price1 && entryFor(author, before)
  if (!entry) return
  const fields = fieldsOfRecord(author.db, entry.id)
  Object.assign(fieldOf(fields, '收款金额') ?? {}, { value: price1 })
  changeRecord(author, entry, { price1 }, fields)
}

/** Takes the income back once the settlement is, also out of the recycle bin. */
function dropIncome({ db }: Author, issue: StoredRecord): void {
  for (const id of bookedFor(db, issue.id)) removeForGood(db, findRecord(db, id)!)
}

/** The detail page says whether money was collected, and whether that is taken back. */
export function bookSettlement(call: Call<keyof ColumnsChange>, issue: StoredRecord): void {
  if (call.params.text('add_sz') === '1' && isSettled(issue)) bookIncome(call, issue)
  if (call.params.text('del_sz') === '1' && !isSettled(issue)) dropIncome(call, issue)
}
