/*
 * Saves and deletes a day's use together with its lines. A save checks the input and the right,
 * writes the use, replaces its lines and only then notes the change on the ledger and announces
 * it. A deletion ends with the same two steps. Prices are computed here from the rates of the
 * types, so a price sent by the caller is not used.
 */
import type { Id } from '../../../src/service/reply'
import { rounded } from '../../../src/service/decimals'
import { countPriceFun, type Rates } from '../../../src/service/lineCost'
import type { UseLogItem } from '../../../src/service/types/ledger'
import type { Database } from '../../core/database'
import { noteChange, requireLatest, timeAfter, type Change } from '../../core/changes'
import type { CallOf } from '../../core/family'
import { nextId } from '../../core/ids'
import { insert } from '../../core/insert'
import { idIn, type Sent } from '../../core/params'
import { done, refuse, type Reply } from '../../core/reply'
import { requireRight } from '../../core/rights'
import { startOf } from '../../core/time'
import { amount } from '../forms/columns'
import { announce } from './news'
import { ledgerOf, LINES, RATES, type Kind } from './ledger'

/**
 * A line as it was before the save, with the rates it was priced at, which may differ from those
 * its type has now.
 */
interface StoredLine extends Rates {
  id: number
  work_type_id: number
  price_count: string
}

/** Saves a day's use; an existing one holds exactly the lines that are sent. */
export function saveUse(call: CallOf<'editEmploymentLedgerRecord'>, kind: Kind): Reply<{ id: Id }> {
  const { db, params } = call
  const { ledger, at } = ledgerOf(call, kind, params.id(kind.idParam))
  const lines = params.list<UseLogItem>('use_log')
  if (lines.length === 0) refuse('请添加使用记录')
  const day = params.text('use_time')
  if (startOf(day) === undefined) refuse('请选择使用日期')

  // An id of 0 means a new use, which takes the right 'add'; changing an existing one takes
  // 'step'.
  const known = params.id('id')
  requireRight(call, at, kind.application, known ? 'step' : 'add')
  // The use is written before its lines because they carry its id.
  const id = known ? changeUse(call, ledger.id, known, day) : addUse(call, ledger.id, day)
  storeLines(db, kind, ledger.id, id, lines)
  noteChange(call, ledger.id)
  announce(call, kind, ledger, `${known ? '修改' : '添加'}了${day}的使用记录`)
  return done('保存成功', { id })
}

/** What it takes to delete a day's use: whoever has entered it may take it back. */
export const deletionOf = ({ created_by }: { created_by: number }, userId: number) =>
  created_by === userId ? 'step' : 'delete'

/**
 * The right demanded comes from deletionOf, which useDetails also uses for can_del, so the reply
 * and this check agree.
 */
export function deleteUse(call: CallOf<'delEmploymentLedgerRecord'>, kind: Kind): Reply {
  const { db, params, user } = call
  const use =
    db.get<Change & { id: number; ledger_id: number; use_time: string; created_by: number }>(
      'select id, ledger_id, use_time, created_by, updated_at, updated_by from ledger_uses where id = ?',
      params.id('id'),
    ) ?? refuse('该使用记录不存在或已删除')
  const { ledger, at } = ledgerOf(call, kind, use.ledger_id)
  requireRight(call, at, kind.application, deletionOf(use, user.id))
  // This must come before the deletion, as the row holds the stamps that are compared.
  requireLatest(call, use)
  db.run('delete from ledger_uses where id = ?', use.id)
  noteChange(call, ledger.id)
  announce(call, kind, ledger, `删除了${use.use_time}的使用记录`)
  return done('删除成功')
}

function addUse(
  { db, params, user }: CallOf<'editEmploymentLedgerRecord'>,
  ledgerId: number,
  day: string,
): number {
  // The created_by stored below later decides, through deletionOf, which right a deletion takes.
  const id = nextId(db)
  db.run(
    'insert into ledger_uses (id, ledger_id, use_time, remark, attachment, created_by) values (?, ?, ?, ?, ?, ?)',
    id,
    ledgerId,
    day,
    params.text('remark'),
    params.data('attachment'),
    user.id,
  )
  return id
}

function changeUse(
  call: CallOf<'editEmploymentLedgerRecord'>,
  ledgerId: number,
  id: number,
  day: string,
): number {
  const { db, params, user } = call
  // The condition on ledger_id matters because the right was checked for that ledger; a use of
  // another one counts as not found.
  const before =
    db.get<Change>(
      'select updated_at, updated_by from ledger_uses where id = ? and ledger_id = ?',
      id,
      ledgerId,
    ) ?? refuse('该使用记录不存在或已删除')
  requireLatest(call, before)
  db.run(
    'update ledger_uses set use_time = ?, remark = ?, attachment = ?, updated_at = ?, updated_by = ? where id = ?',
    day,
    params.text('remark'),
    params.data('attachment'),
    timeAfter(before.updated_at),
    user.id,
    id,
  )
  return id
}

/** Lines that were there before keep their ids. */
function storeLines(
  db: Database,
  kind: Kind,
  ledgerId: number,
  useId: number,
  lines: Sent<UseLogItem>[],
): void {
  // The old lines are read before they are deleted, since their ids and rates are needed again
  // below.
  const stored = db.all<StoredLine>(
    `select l.id, l.work_type_id, l.price_count, ${RATES} from ${LINES} where l.use_time_id = ?`,
    useId,
  )
  const before = new Map(stored.map((line) => [line.id, line]))
  db.run('delete from ledger_lines where use_time_id = ?', useId)
  for (const line of lines) {
    const typeId = idIn(line.work_type_id)
    // The type is looked up within this ledger, so one from another ledger is refused like a
    // deleted one.
    const type =
      db.get<Rates & { status: number }>(
        'select work_day, work_add, status from ledger_types where id = ? and ledger_id = ?',
        typeId,
        ledgerId,
      ) ?? refuse(typeId ? `所选${kind.typeName}已删除，请重新选择` : `请选择${kind.typeName}`)
    const known = before.get(idIn(line.id))
    // Taking the line out of the map lets its id be used once; a second line sent with the same id
    // gets a new one. An id from another use was never in the map and is replaced too.
    if (known) before.delete(known.id)

    const hasFee = Number(line.has_other_price) === 1
    const use = {
      num: numberIn(line.num),
      work_day_num: numberIn(line.work_day_num),
      work_add_num: numberIn(line.work_add_num),
      has_other_price: Number(hasFee),
      // The amount of a fee that was taken back would only confuse.
      other_price: hasFee ? numberIn(line.other_price) : '',
    }
    // An active type prices the line at its present rates, so saving a day again after a change
    // from 320 to 360 reprices it at 360. With the type inactive, a line priced at 320 stays at
    // 320, but loses its price if it is moved to another inactive type.
    const rates = type.status === 1 ? type : keptRates(known, typeId)
    // The rates are stored with the line because keptRates may need them at a later save. Without
    // rates the price stays empty, and monthsOf leaves the line out of its total.
    insert(db, 'ledger_lines', {
      id: known?.id ?? nextId(db),
      use_time_id: useId,
      work_type_id: typeId,
      ...use,
      price_count: rates ? String(rounded(countPriceFun(use, rates))) : '',
      work_day: rates?.work_day,
      work_add: rates?.work_add,
      desc: String(line.desc ?? ''),
    })
  }
}

/**
 * Null and undefined become empty text first, as String(null) would pass the word "null" to
 * amount.
 */
const numberIn = (value: unknown) => amount(String(value ?? ''))

/** While a type has no price statistics, its lines stay with the rates at which they were priced before. */
const keptRates = (line: StoredLine | undefined, typeId: number): Rates | undefined =>
  line?.price_count && line.work_type_id === typeId ? line : undefined
