import { plus } from '../../../../src/service/decimals'
import { restOf, stateFrom } from '../../../../src/service/loanState'
import { withoutUnit } from '../../../../src/service/withoutUnit'
import type { Loan, LoanList } from '../../../../src/service/types/stock'
import type { FormField } from '../../../../src/service/types/formField'
import type { FormRecord } from '../../../../src/service/types/formRecord'
import { projectOf } from '../../../core/access'
import { requireLatest } from '../../../core/changes'
import type { Database } from '../../../core/database'
import type { CallOf } from '../../../core/family'
import { idIn, Params } from '../../../core/params'
import { done, refuse, type Reply } from '../../../core/reply'
import { dayOf, now, showDay, startOf } from '../../../core/time'
import { rowsOf, type Row } from '../../forms/fields'
import { listRecords } from '../../forms/list'
import { announce } from '../../forms/news'
import { changeRecord, existingRecord, fieldsOfRecord, templateOfRecord } from '../../forms/records'
import { requireChange } from '../../forms/rights'
import { addEntry, count, entriesOf, type Author } from './book'
import { quantity } from './movements'

const TITLE = '借用/归还'
const DAY = 86_400
/** In days: how long before its day a loan is marked. */
const NOTICE = 3
const RESET = '3'

/** All loans of a project department, or those that are back. */
export function listLoans(call: CallOf<'borrowlist'>): LoanList {
  const { companyId, projectId } = projectOf(call)
  const wanted = {
    title: TITLE,
    company_id: companyId,
    project_id: projectId,
    keyword: call.params.text('keyword'),
    check_status: call.params.text('check_status'),
    pagesize: 10_000,
  }
  const { data, auth, project_auth } = listRecords({ ...call, params: new Params(wanted) })
  const today = startOf(dayOf(now()))!
  return { list: data.map((row) => loanOf(row, today)), auth, project_auth }
}

function loanOf(row: FormRecord, today: number): Loan {
  const due = row.check_status === 1 ? 0 : Number(row.ext3)
  const aaa = !due ? 0 : due < today ? 2 : due <= today + NOTICE * DAY ? 1 : 0
  return { ...row, aaa, updateBy: row.last_username }
}

/** Takes back part of what was lent on one line; the rows are the loan's own, which are stored afterwards. */
export function giveBack(author: Author, loanId: number, rows: Row[], line: number, num: number, at: number) {
  const lent = entriesOf(author.db, loanId).find((entry) => entry.line === line)
  const { item_id } = lent ?? refuse('该物资不是从库存借出的')
  const movement = { item_id, line, kind: 'return' as const, num }
  rows[line]!.gh_num = plus(quantity(rows[line]!.gh_num), num)
  addEntry(author, loanId, movement, at)
  count(author, [movement], at)
}

/** Only `giveBack` says what has come back, so a loan is corrected before anything has. */
export const forgetReturns = (fields: FormField[]) =>
  rowsOf(fields, '物资').forEach((row) => delete row.gh_num)
export function requireNoReturns(db: Database, loanId: number): void {
  if (entriesOf(db, loanId).some(({ kind }) => kind === 'return')) refuse('已有物资归还，不能再修改')
}

/** Books what comes back of a loan, never more than was lent, or that nothing has come back after all. */
export function returnItem(call: CallOf<'add_kc_log'>): Reply {
  const { db, params } = call
  const loan = existingRecord(db, params.id('jy_form_data_id'))
  if (templateOfRecord(loan).title !== TITLE) refuse('请选择借用单')
  requireChange(call, loan, 'step')
  requireLatest(call, loan)
  const fields = fieldsOfRecord(db, loan.id)
  const rows = rowsOf(fields, '物资')
  const isNamed = (row: Row, line: number) =>
    idIn(row.id) === params.id('form_data_id') && (!params.has('line') || params.number('line') === line)
  const lines = rows.flatMap((row, line) => (isNamed(row, line) ? [line] : []))
  if (!lines.length) refuse('借用单中没有该物资')
  const isReset = params.text('type') === RESET
  const num = isReset ? 0 : quantity(params.text('num'))
  // All of something that is back already is nothing.
  if (!isReset && !num) return done('操作成功')

  // What follows a return whose answer got lost takes its place.
  const isAgain = call.lostSave?.sent.get('form_data_id') === params.text('form_data_id')
  if (isReset || isAgain) undoReturns(call, loan.id, rows, lines, isReset)
  if (!isReset) giveBack(call, loan.id, rows, lineWith(rows, lines, num), num, now())
  // Its page writes the state too, if the phone is still connected then.
  changeRecord(call, loan, { check_status: String(stateFrom(rows)) }, fields)

  const { '名称/规格': title, form_unit } = rows[lines[0]!]!
  const unit = String(form_unit ?? '')
  const name = withoutUnit(String(title ?? ''), unit)
  const day = showDay(params.number('return_time') || startOf(dayOf(now()))!)
  const remark = params.text('remark').trim()
  const deed = isReset ? `重置了“${name}”的归还` : `于${day}归还了“${name}”${num}${unit}`
  announce(call, loan, `${deed}${remark && `：${remark}`}`)
  return done('操作成功')
}

/** The same material can stand on two lines, and a caller may name the item alone. */
function lineWith(rows: Row[], lines: number[], num: number): number {
  const rest = (line: number) => restOf(rows[line]!)
  return (
    lines.find((line) => rest(line) === num) ??
    lines.find((line) => rest(line) > num) ??
    refuse(`最多归还${Math.max(...lines.map(rest))}`)
  )
}

/** All returns of these lines, or the latest of this user. */
function undoReturns(author: Author, loanId: number, rows: Row[], lines: number[], isAll: boolean): void {
  const all = entriesOf(author.db, loanId).filter(
    ({ kind, line }) => kind === 'return' && lines.includes(line),
  )
  const returns = isAll ? all : all.filter(({ user_id }) => user_id === author.user.id).slice(-1)
  for (const { id } of returns) author.db.run('delete from stock_entries where id = ?', id)
  const undone = returns.map((entry) => ({ ...entry, num: -entry.num }))
  count(author, undone, now())
  for (const { line, num } of returns) {
    rows[line]!.gh_num = isAll ? 0 : plus(quantity(rows[line]!.gh_num), -num)
  }
}
