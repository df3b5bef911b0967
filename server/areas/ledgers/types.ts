/*
 * Adds, changes, deletes and orders the work types of a ledger. Adding goes through storeType,
 * which either inserts or updates depending on the id it is given. Deleting and ordering first
 * pass typesInLedger, which checks the ids and the caller's right before anything is written.
 */
import type { Id } from '../../../src/service/reply'
import type { NewType, WorkTypeRate } from '../../../src/service/types/ledger'
import { refuseOlder } from '../../core/changes'
import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { insert, update } from '../../core/insert'
import { idIn, type Sent } from '../../core/params'
import { done, refuse, type Reply } from '../../core/reply'
import { requireRight } from '../../core/rights'
import { amount } from '../forms/columns'
import { ledgerOf, type Kind } from './ledger'

export function addType(call: Call<keyof NewType>, kind: Kind): Reply<{ id: Id }> {
  const { db, params } = call
  const { ledger, at } = ledgerOf(call, kind, params.id(kind.idParam))
  requireRight(call, at, kind.application, 'step')
  // A ledger without types yields 0, so its first type gets sort 1. After sortTypes has numbered
  // three types 0 to 2, the next one gets 3 and still comes last.
  const last = db.get<{ sort: number }>(
    'select coalesce(max(sort), 0) as sort from ledger_types where ledger_id = ?',
    ledger.id,
  )!
  const { lostSave } = call
  // The id of a lostSave is handed to storeType, which then updates that type instead of inserting
  // a second one.
  if (lostSave) lostSave.isReplaced = true
  const id = storeType(db, kind, ledger.id, {
    id: lostSave?.id,
    type_name: params.text('type_name'),
    remark: params.text('remark'),
    work_day: params.text('work_day'),
    work_add: params.text('work_add'),
    status: params.number('status'),
    sort: last.sort + 1,
  })
  return done('添加成功', { id })
}

export function storeType(
  db: Database,
  kind: Kind,
  ledgerId: number,
  type: Sent<WorkTypeRate> & { sort: number },
): number {
  // A name of blanks alone is empty after trimming and is refused like a missing one.
  const name = String(type.type_name ?? '').trim() || refuse(`请输入${kind.typeName}名称`)
  const values = {
    type_name: name,
    remark: String(type.remark ?? ''),
    work_day: amount(String(type.work_day ?? '')),
    work_add: amount(String(type.work_add ?? '')),
    status: Number(type.status) === 1,
    sort: type.sort,
  }
  const known = idIn(type.id)
  if (!known) return insert(db, 'ledger_types', { ledger_id: ledgerId, ...values })
  // The update below goes by id alone, so this check is what keeps a type of another ledger from
  // being overwritten.
  if (!db.get('select 1 from ledger_types where id = ? and ledger_id = ?', known, ledgerId))
    refuseOlder(`${kind.typeName}“${name}”已被删除，请核对后再操作`)
  update(db, 'ledger_types', known, values)
  return known
}

export function deleteType(call: Call<'id'>, kind: Kind): Reply {
  const { db } = call
  const [id = 0] = typesInLedger(call, kind, [call.params.id('id')])
  // Lines point to their type by work_type_id, so a type in use has to stay.
  if (db.get('select 1 from ledger_lines where work_type_id = ?', id))
    refuse(`该${kind.typeName}已有使用记录，不能删除`)
  db.run('delete from ledger_types where id = ?', id)
  return done('删除成功')
}

export function sortTypes(call: Call<'ids'>, kind: Kind): Reply {
  // The position in the list becomes the sort: ids 7, 3, 5 get 0, 1, 2. Types that are not in the
  // list keep their old value.
  typesInLedger(call, kind, call.params.ids('ids')).forEach((id, sort) =>
    call.db.run('update ledger_types set sort = ? where id = ?', sort, id),
  )
  return done('排序已保存')
}

/** The ids, once it is sure that they are types of one ledger which the caller may edit. */
function typesInLedger(call: Call, kind: Kind, ids: number[]): number[] {
  const ledgers = call.db.all<{ ledger_id: number }>(
    'select ledger_id from ledger_types where id in (select value from json_each(?))',
    JSON.stringify(ids),
  )
  const ledgerId = ledgers[0]?.ledger_id ?? 0
  // Each row is found once however often its id is sent, so a list such as 4, 4 yields one row for
  // two ids and is refused, just as an unknown id is.
  if (ledgers.length !== ids.length || ledgers.some(({ ledger_id }) => ledger_id !== ledgerId)) {
    refuseOlder(`该${kind.typeName}不存在或已删除`)
  }
  requireRight(call, ledgerOf(call, kind, ledgerId).at, kind.application, 'edit')
  return ids
}
