/*
 * Lists the deposits of a project department and books what comes back of them. Each deposit is a
 * form record whose ext3 holds the amount paid and ext2 the day it is due, while the entries lie
 * in deposit_returns. Whether a deposit is settled isn't stored but worked out from those entries
 * in SQL, so correcting an entry can open it again. A booking checks rights, then the state the
 * user has seen, then the input, and writes only after that.
 */
import type { Id } from '../../../src/service/reply'
import type { FormRecord, Rights } from '../../../src/service/types/formRecord'
import { projectOf } from '../../core/access'
import { requireLatest } from '../../core/changes'
import type { CallOf, Family } from '../../core/family'
import { insert, update } from '../../core/insert'
import { paged } from '../../core/paging'
import { done, refuse, type Reply } from '../../core/reply'
import { requireView } from '../../core/rights'
import { dayOf, now, showDay, startOf } from '../../core/time'
import { amount } from '../forms/columns'
import { addKeyword, Conditions } from '../forms/conditions'
import { changeRecord, existingRecord, templateOfRecord } from '../forms/records'
import { requireAdd, requireChange } from '../forms/rights'
import { listRows } from '../forms/rows'
import { ofProject } from '../forms/searchIndex'
import { noteOperation } from '../../core/operationRecords'
import { templateOf } from '../forms/templates'
import { returnedOf } from './depositReturns'

const TITLE = '保证金/押金'
/**
 * The position is the type as stored, so the order must stay as it is.
 */
const ways = ['退还', '冲抵']

export const depositOperations: Family['operations'] = {
  getSrList: listDeposits,
  save_settlement_return_log: saveReturn,
}

/** What is left of it to come back; a deposit that nothing has come back of is open. */
const IS_SETTLED = `coalesce(
  (select round(sum(money), 2) from deposit_returns where record_id = r.id) >= round(r.ext3, 2), 0)`

/** The open deposits of a project department, or those that are settled, the latest change first. */
function listDeposits(call: CallOf<'getSrList'>): Rights & { list: FormRecord[] } {
  const { db, params } = call
  const at = projectOf(call)
  const rights = requireView(call, at, TITLE)
  const conditions = new Conditions()
  conditions.add('r.company_id = ? and r.project_id = ?', at.companyId, at.projectId)
  conditions.add('r.form_id = ? and r.deleted_at is null', templateOf(TITLE).id)
  // The SQL yields 1 or 0, and coalesce turns the null of a deposit without entries into 0. A type
  // other than 1 therefore lists the open ones.
  conditions.add(`${IS_SETTLED} = ?`, Number(params.number('type') === 1))
  addKeyword(conditions, params, [ofProject(at.companyId, at.projectId)])
  const { data } = paged<{ id: number }>(db, params, {
    columns: 'r.id',
    from: `form_records r where ${conditions}`,
    order: 'r.updated_at desc, r.id desc',
    values: conditions.values,
  })
  const today = startOf(dayOf(now()))!
  // A deposit due today isn't late yet. The empty day has to be ruled out first, since Number('')
  // is 0 and would count as long past.
  const isLate = ({ ext2 }: FormRecord) => params.number('type') !== 1 && ext2 !== '' && Number(ext2) < today
  const rows = listRows(
    db,
    data.map(({ id }) => id),
  )
  return { list: rows.map((row) => ({ ...row, aaa: Number(isLate(row)) })), ...rights }
}

/** Books what came back of a deposit, or corrects it. Never more comes back than was paid. */
function saveReturn(call: CallOf<'save_settlement_return_log'>): Reply<{ id: Id }> {
  const { db, params, user } = call
  const record = existingRecord(db, params.id('form_data_id'))
  if (templateOfRecord(record).title !== TITLE) refuse('请选择保证金/押金')
  const id = params.id('id')
  if (id) requireChange(call, record, 'correct')
  else requireAdd(call, record)
  // The entry must belong to this very deposit: the update below goes by the entry's id alone,
  // while rights were checked on the record.
  const isKnown = db.get('select 1 from deposit_returns where id = ? and record_id = ?', id, record.id)
  if (id && !isKnown) refuse('该结退记录不存在')
  requireLatest(call, record)

  const day = dayIn(params.text('time')) ?? refuse('请填写日期')
  const type = ['0', '1'].indexOf(params.text('type'))
  if (type < 0) refuse('请选择结退方式')
  const money = amount(params.required('money', '请填写金额'))
  if (Number(money) < 0 || !/^\+?\d+(\.\d{1,2})?$/.test(money)) refuse('请输入正确的金额')
  // Compared in whole cents, because sums of fractions drift. With 1499.9 settled and 0.11 to
  // come, 150001 exceeds 150000. An entry being corrected is left out of the sum, or its old
  // amount would count as well.
  const total = Math.round((returnedOf(db, record.id, id) + Number(money)) * 100)
  if (total > Math.round(Number(record.ext3) * 100)) refuse('金额不能大于限额')

  const entry = { type, money, remark: params.text('remark').trim(), day }
  // Used for a new entry only, so a corrected one keeps who booked it and when.
  const by = { created_by: user.id, created_at: now() }
  if (id) update(db, 'deposit_returns', id, entry)
  const entryId = id || insert(db, 'deposit_returns', { record_id: record.id, ...entry, ...by })
  // Lists say when something happened to it last.
  changeRecord(call, record, {})
  noteOperation(call, record, record.id, `${id ? '修改了结退记录' : '登记了结退'}：${ways[type]} ${money}元`)
  return done('保存成功', { id: entryId })
}

/** A day such as "2024-3-05", as days are stored; undefined when there is none. */
function dayIn(text: string): string | undefined {
  // Missing parts become empty and are padded to "00", which is no day, so an empty text ends up
  // as undefined.
  const [year = '', month = '', day = ''] = text.trim().split('-')
  const full = `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`
  const seconds = startOf(full)
  // Reading the day back catches one that the calendar doesn't have: "2024-02-31" can't come back
  // as the same text.
  return seconds === undefined || showDay(seconds) !== full ? undefined : full
}
