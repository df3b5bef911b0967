/*
 * Answers the list of the stock and the details of one item from the tables that are kept beside
 * the records. Both operations get their rows from `rowsWith`, which also works out whether an
 * item is short, and shape them with `itemOf`; the details add the history. Nothing is written
 * here.
 */
import type { StockDetails, StockItem, StockList, StockLogEntry } from '../../../../src/service/types/stock'
import { plus } from '../../../../src/service/decimals'
import { projectOf, workspaceOf, type Place } from '../../../core/access'
import type { Database, Value } from '../../../core/database'
import type { CallOf } from '../../../core/family'
import { refuse } from '../../../core/reply'
import { requireView } from '../../../core/rights'
import { showTime } from '../../../core/time'
import { templateOf } from '../../forms/templates'
import { followOf } from '../../messages/follows'
import type { Kind } from './movements'

const TITLE = '库存'

interface Row extends Place {
  id: number
  data_object: string
  received: number
  sum: number
  /**
   * Worked out by the query as 1 or 0; the table has no such column.
   */
  is_yj: number
  log_count: number
  updateBy: string
  updated_at: number
}

/** What there is of each material; what is short comes first. */
export function listStock(call: CallOf<'kc_list'>): StockList {
  const at = projectOf(call)
  const rights = requireView(call, at, TITLE)
  const keyword = call.params.text('keyword').trim().toLowerCase()
  // Items that have no entries left are hidden. Line breaks in the search text become blanks, so a
  // keyword can run across two fields.
  const rows = rowsWith(
    call.db,
    `i.project_id = ? and i.log_count > 0 and instr(replace(i.search_text, char(10), ' '), ?)`,
    at.projectId,
    keyword,
  )
  return { list: rows.map(itemOf), ...rights }
}

/** One item with its history. A receipt names its item as well: that is all the record form knows after a save. */
export function stockDetails(call: CallOf<'kc_info'>): StockDetails {
  const { db, params, user } = call
  const id = params.id('id')
  // An id with a receipt entry leads to the item of that receipt; any other is taken as the id of
  // an item. The default refuses when no row comes back.
  const [row = refuse('该库存不存在')] = rowsWith(
    db,
    `i.id = coalesce((select item_id from stock_entries where record_id = ?1 and kind = 'receipt'), ?1)`,
    id,
  )
  // The project is known from the item found, so the right to view can't be checked earlier.
  const rights = requireView(call, workspaceOf(call, row.project_id, row.company_id), TITLE)
  // The order becomes part of the SQL text, hence the choice between two fixed words; anything but
  // `asc` means the newest first.
  return {
    info: itemOf(row),
    log_list: historyOf(db, row.id, params.text('sort') === 'asc' ? 'asc' : 'desc'),
    form_id: templateOf(TITLE).id,
    force_id: followOf(db, user.id, row.id),
    ...rights,
  }
}

/**
 * The alarm value is read from the oldest receipt on each query, so changing it needs no update of
 * the item. With an alarm value of 14, a sum of 14 gives 1 and 15 gives 0; an empty one becomes
 * NULL and ends as 0.
 */
const rowsWith = (db: Database, condition: string, ...values: Value[]) =>
  db.all<Row>(
    `select i.id, i.company_id, i.project_id, i.data_object, i.received, i.sum, i.log_count, i.updated_at,
       coalesce(u.username, '') as updateBy,
       coalesce(cast(nullif(r.ext4, '') as real) > 0 and i.sum <= cast(r.ext4 as real), 0) as is_yj
     from stock_items i left join form_records r on r.id = i.first_receipt left join users u on u.id = i.updated_by
     where ${condition} order by is_yj desc, i.updated_at desc, i.id desc`,
    ...values,
  )

/**
 * The columns named here stay out of the answer. With 20 received and 14 there, `sum_ck` is 6.
 */
function itemOf({ received, updated_at, company_id, project_id, ...row }: Row): StockItem {
  return {
    ...row,
    form_id: templateOf('物料库').id,
    // What was lent counts as out until it comes back.
    sum_ck: plus(received, -row.sum),
    updatetime_str: showTime(updated_at),
  }
}

/**
 * A return is an entry of the loan's own record, so it bears the title of the loan form.
 */
const words: Record<Kind, Pick<StockLogEntry, 'form_title' | 'step'>> = {
  receipt: { form_title: '入库单', step: '入库' },
  loan: { form_title: '借用单', step: '借出' },
  return: { form_title: '借用单', step: '归还' },
  issue: { form_title: '领用单', step: '领用' },
}

/**
 * The left joins keep an entry whose user or record isn't found. Entries of the same time are
 * ordered by id, in the same direction.
 */
const historyOf = (db: Database, itemId: number, order: 'asc' | 'desc') =>
  db
    .all<Omit<StockLogEntry, 'form_title' | 'step' | 'create_time_str'> & { kind: Kind; created_at: number }>(
      `select e.id, e.kind, e.num, e.record_id as jy_form_data_id, e.created_at,
         coalesce(u.username, '') as username, coalesce(r.ext4, '') as ext4, coalesce(r.updated_at, 0) as updatetime
       from stock_entries e left join users u on u.id = e.user_id left join form_records r on r.id = e.record_id
       where e.item_id = ? order by e.created_at ${order}, e.id ${order}`,
      itemId,
    )
    .map(({ kind, created_at, ...entry }) => ({
      ...entry,
      ...words[kind],
      create_time_str: showTime(created_at),
    }))
