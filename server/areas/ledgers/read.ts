/*
 * Answers the read requests for ledgers of one kind: a page of ledgers, one ledger with its lines
 * grouped by month, and a single day's use. Each request goes through requireView; the first two
 * replies carry the rights it returns, while the day's use turns them into can_del. The two detail
 * replies share typesOf, totalsOf and linesOf. The last two of these take their condition as SQL
 * text on the aliases of LINES, with the values bound apart from it.
 */
import type {
  LedgerDetails,
  LedgerRow,
  UseLog,
  UseLogItem,
  UseLogMonth,
  UseTotals,
  WantedLedger,
  WantedUse,
  WorkTypeRate,
} from '../../../src/service/types/ledger'
import { plus, rounded } from '../../../src/service/decimals'
import type { Rights } from '../../../src/service/types/formRecord'
import { projectOf } from '../../core/access'
import type { Database, Value } from '../../core/database'
import { stateOf } from '../../core/changes'
import type { Call, CallOf } from '../../core/family'
import { paged, type Paged } from '../../core/paging'
import { refuse } from '../../core/reply'
import { dayOf, now, showTime } from '../../core/time'
import { mayDo, requireView } from '../../core/rights'
import { deletionOf } from './uses'
import { followOf } from '../messages/follows'
import { ledgerOf, LINES, RATES, SUM, type Kind } from './ledger'

export function listLedgers(call: CallOf<'getEmploymentLedger'>, kind: Kind): Paged<LedgerRow> & Rights {
  const at = projectOf(call)
  const rights = requireView(call, at, kind.application)
  // The join on max(id) takes the use that was entered last, which need not be the one with the
  // latest use_time. A ledger without uses has a null used_at and is ordered by its own creation
  // time.
  const page = paged<Omit<LedgerRow, 'last_update_time'> & { used_at: number | null }>(call.db, call.params, {
    columns: `g.id, g.title, g.relate_man, g.relate_phone,
      (select ${SUM} from ${LINES} where u.ledger_id = g.id) as count_price,
      n.created_at as used_at, coalesce(m.username, '') as update_man`,
    from: `ledgers g
      left join ledger_uses n on n.id = (select max(id) from ledger_uses where ledger_id = g.id)
      left join users m on m.id = n.created_by
      where g.project_id = ? and g.kind = ? and instr(lower(g.title || ' ' || g.relate_man), lower(?))`,
    // The one in use comes first.
    order: 'coalesce(n.created_at, g.created_at) desc, g.id desc',
    values: [at.projectId, kind.name, call.params.text('keyword').trim()],
  })
  // The raw used_at is taken out of the row here, so that the reply holds the formatted time
  // alone.
  const data = page.data.map(({ used_at, ...row }) => ({
    ...row,
    last_update_time: used_at ? showTime(used_at) : '',
  }))
  return { ...page, data, ...rights }
}

/**
 * The count covers the whole ledger, whereas group_log is narrowed by work type and period, so the
 * months need not add up to it.
 */
export function ledgerDetails(call: Call<keyof WantedLedger>, kind: Kind): LedgerDetails {
  const { db, params, user } = call
  const { ledger, at } = ledgerOf(call, kind, params.id('id'))
  const { id, title, relate_man, relate_phone, updated_at: updatetime } = ledger
  return {
    id,
    title,
    relate_man,
    relate_phone,
    updatetime,
    whole_updatetime: stateOf(db, id),
    count: totalsOf(db, 'u.ledger_id = ?', id),
    type_list: typesOf(db, id),
    group_log: monthsOf(db, id, params.id('work_type_id'), firstAndEnd(params.number('time_type'))),
    ...requireView(call, at, kind.application),
    force_id: followOf(db, user.id, id),
  }
}

export function useDetails(call: Call<keyof WantedUse>, kind: Kind): UseLog {
  const { db, params } = call
  // The request names only the use, so the row is read first and its ledger_id then leads to the
  // ledger whose rights are checked.
  const use =
    db.get<{
      id: number
      ledger_id: number
      use_time: string
      remark: string
      attachment: string
      updatetime: number
      created_by: number
    }>(
      `select id, ledger_id, use_time, remark, attachment, updated_at as updatetime, created_by from ledger_uses where id = ?`,
      params.id('use_time_id'),
    ) ?? refuse('该使用记录不存在或已删除')
  const { ledger, at } = ledgerOf(call, kind, use.ledger_id)
  const rights = requireView(call, at, kind.application)
  const { use_time, remark, attachment, updatetime } = use
  // The values for log_list are bound in the order of the question marks: use.id for the
  // condition, log_id for the sorting. The line with that log_id compares as 1 and comes first,
  // the rest follow by id.
  return {
    id: ledger.id,
    title: ledger.title,
    use_time,
    remark,
    attachment,
    updatetime,
    can_del: Number(mayDo(rights, at, deletionOf(use, call.user.id))),
    count: totalsOf(db, 'u.id = ?', use.id),
    type_list: typesOf(db, ledger.id),
    log_list: linesOf(db, 'u.id = ?', 'l.id = ? desc, l.id', use.id, params.id('log_id')),
  }
}

/**
 * A type can be deleted while no line refers to it, which is the same test that deleteType makes.
 */
function typesOf(db: Database, ledgerId: number): WorkTypeRate[] {
  return db.all<WorkTypeRate>(
    `select id, type_name, remark, work_day, work_add, status,
       not exists (select 1 from ledger_lines where work_type_id = t.id) as can_del
     from ledger_types t where ledger_id = ? order by sort, id`,
    ledgerId,
  )
}

/**
 * The aggregate returns a row even when no line matches, so the assertion holds, and total() then
 * gives 0 where sum() would give null. Rounding to six places removes floating-point residue.
 */
function totalsOf(db: Database, condition: string, id: number): UseTotals {
  return db.get<UseTotals>(
    `select round(total(l.work_day_num), 6) as work_day_num, round(total(l.work_add_num), 6) as work_add_num,
       ${SUM} as count_price from ${LINES} where ${condition}`,
    id,
  )!
}

/**
 * Both condition and order become part of the statement, so callers pass fixed text and put
 * whatever comes from a request into values.
 */
function linesOf(db: Database, condition: string, order: string, ...values: Value[]): UseLogItem[] {
  return db.all<UseLogItem>(
    `select l.id, l.use_time_id, l.work_type_id, l.num, l.work_day_num, l.work_add_num, l.has_other_price,
       l.other_price, l.price_count, l."desc", u.use_time, u.attachment, t.type_name, t.status, ${RATES}
     from ${LINES} where ${condition} order by ${order}`,
    ...values,
  )
}

/** The latest month first. */
function monthsOf(
  db: Database,
  ledgerId: number,
  typeId: number,
  [first, end]: [string, string],
): UseLogMonth[] {
  // A typeId of 0 matches every line, while 7 matches only lines of type 7. The descending
  // use_time also settles the order of the months below.
  const lines = linesOf(
    db,
    'u.ledger_id = ? and ? in (0, l.work_type_id) and u.use_time >= ? and u.use_time < ?',
    'u.use_time desc, l.id desc',
    ledgerId,
    typeId,
    first,
    end,
  )
  // A Map keeps the order of insertion, so the month of the first line, the latest one, stays in
  // front.
  const months = new Map<string, UseLogItem[]>()
  for (const line of lines) {
    const month = line.use_time.slice(0, 7)
    if (!months.has(month)) months.set(month, [])
    months.get(month)?.push(line)
  }
  return [...months].map(([month, items]) => {
    // A line counts only while its type has status 1 and it holds a price; wjs is 1 when this
    // leaves no line of the month out.
    const counted = items.filter(({ status, price_count }) => status === 1 && price_count !== '')
    return {
      month: `${month.slice(0, 4)}年${month.slice(5)}月`,
      // One by one: a call takes only so many values.
      total_price: rounded(counted.reduce((sum, { price_count }) => plus(sum, price_count), 0)),
      wjs: counted.length === items.length ? 1 : 0,
      items,
    }
  })
}

/** The days from which and before which lines are wanted: of all time, this month, the last one, the last three. */
function firstAndEnd(timeType: number): [string, string] {
  // Date.UTC counts months from 0, hence the month - 1, and carries over years: in January 2024 an
  // offset of -1 gives 2023-12-01.
  const [year = 0, month = 0] = dayOf(now()).split('-').map(Number)
  const start = (offset: number) => new Date(Date.UTC(year, month - 1 + offset, 1)).toISOString().slice(0, 10)
  // The second day is excluded, so each range ends on the first of a month and needs no month
  // lengths. For type 3 in March that is January 1 up to, but not including, April 1.
  if (timeType === 1) return [start(0), start(1)]
  if (timeType === 2) return [start(-1), start(0)]
  if (timeType === 3) return [start(-2), start(1)]
  return ['', '9999']
}
