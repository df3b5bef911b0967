/*
 * Saves and deletes ledgers, the work types in them and the lines of use booked on those types.
 * Calls that name a ledger get it from ledgerOf together with `at`, and mayWrite checks the
 * caller's right there before the ledger's rows change. Types are written by storeType and lines
 * by storeLine, which both check against the ledger id, so a type of another ledger isn't
 * accepted. Calls that bring only type ids go through typesInLedger, which finds the ledger from
 * them. Bad input ends in refuse, which doesn't return.
 */
import type { UseLogItem, WorkTypeRate } from '../../../src/service/types/ledger'
import { projectOf } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { nextId } from '../../core/ids'
import type { Params } from '../../core/params'
import { done, refuse, type Reply } from '../../core/reply'
import { startOf } from '../../core/time'
import { endFollows } from '../follows'
import { amount } from '../forms/columns'
import { mayWrite } from '../forms/rights'
import { noteOperation } from '../operationRecords'
import { ledgerOf, type Kind } from './ledger'

/** The entries of a list that travels as JSON text. */
function listIn<Entry>(params: Params, name: string): Partial<Entry>[] {
  const list = params.json(name)
  // JSON that isn't a list counts as an empty one, and entries that can't hold fields are dropped:
  // [5, null, {"id": 3}] leaves only the object. Its fields are still unchecked, whatever Entry
  // says.
  return Array.isArray(list) ? list.filter((entry) => typeof entry === 'object' && entry !== null) : []
}

/** Types that the call doesn't mention stay; they are deleted one by one. */
export function saveLedger(call: Call, kind: Kind): Reply {
  const { db, params, user } = call
  const title = params.required('title', '请输入台账名称')
  const man = params.required('relate_man', '请输入联系人')
  const types = listIn<WorkTypeRate>(params, 'work_type')
  const phone = params.text('relate_phone').trim()
  let id = params.id('id')
  if (id) {
    const { ledger, at } = ledgerOf(call, kind, id)
    mayWrite(call, at, kind.application, 'edit')
    db.run(
      'update ledgers set title = ?, relate_man = ?, relate_phone = ? where id = ?',
      title,
      man,
      phone,
      id,
    )
    noteOperation(call, ledger, id, `修改了${kind.application}`)
  } else {
    const at = projectOf(call)
    mayWrite(call, at, kind.application, 'add')
    const place = { company_id: at.companyId, project_id: at.projectId }
    id = nextId(db)
    db.run(
      `insert into ledgers (id, kind, company_id, project_id, title, relate_man, relate_phone, created_by)
       values (?, ?, ?, ?, ?, ?, ?, ?)`,
      id,
      kind.name,
      place.company_id,
      place.project_id,
      title,
      man,
      phone,
      user.id,
    )
    noteOperation(call, place, id, `新建了${kind.application}`)
  }
  // The place in the sent list becomes the sort, from 0, and overrides a sort inside the entry
  // because it comes after the spread. This has to follow the insert above, as the types need the
  // ledger's id.
  types.forEach((type, sort) => storeType(db, kind, id, { ...type, sort }))
  return done('保存成功', { id })
}

export function addType(call: Call, kind: Kind): Reply {
  const { db, params } = call
  const { ledger, at } = ledgerOf(call, kind, params.id(kind.idParam))
  mayWrite(call, at, kind.application, 'step')
  // An aggregate gives a row even for a ledger without types, so the `!` holds. The new type goes
  // last: after a highest sort of 4 it gets 5, in an empty ledger 1.
  const last = db.get<{ sort: number }>(
    'select coalesce(max(sort), 0) as sort from ledger_types where ledger_id = ?',
    ledger.id,
  )!
  const id = storeType(db, kind, ledger.id, {
    type_name: params.text('type_name'),
    remark: params.text('remark'),
    work_day: params.text('work_day'),
    work_add: params.text('work_add'),
    status: params.number('status'),
    sort: last.sort + 1,
  })
  return done('添加成功', { id })
}

/**
 * Updates the type whose id the entry carries, or inserts one if there is no usable id, and
 * returns the id in both cases. The sort has to come from the caller.
 */
function storeType(
  db: Database,
  kind: Kind,
  ledgerId: number,
  type: Partial<WorkTypeRate> & { sort: number },
): number {
  const name = String(type.type_name ?? '').trim() || refuse(`请输入${kind.typeName}名称`)
  // Both statements below take these values in this order, followed by the id and the ledger id.
  // That is why the insert names id and ledger_id last; a new column needs the same position here
  // and in both statements.
  const values = [
    name,
    String(type.remark ?? ''),
    amount(String(type.work_day ?? '')),
    amount(String(type.work_add ?? '')),
    Number(type.status) === 1,
    type.sort,
  ]
  const known = idIn(type.id)
  if (known) {
    const changed = db.run(
      `update ledger_types set type_name = ?, remark = ?, work_day = ?, work_add = ?, status = ?, sort = ?
       where id = ? and ledger_id = ?`,
      ...values,
      known,
      ledgerId,
    )
    // No changed row means that the type is gone or belongs to another ledger. It is refused
    // rather than inserted anew.
    return changed ? known : refuse(`${kind.typeName}“${name}”已被删除`)
  }
  const id = nextId(db)
  db.run(
    `insert into ledger_types (type_name, remark, work_day, work_add, status, sort, id, ledger_id)
     values (?, ?, ?, ?, ?, ?, ?, ?)`,
    ...values,
    id,
    ledgerId,
  )
  return id
}

export function deleteType(call: Call, kind: Kind): Reply {
  const { db } = call
  const [id = 0] = typesInLedger(call, kind, [call.params.id('id')])
  // A type with booked lines has to stay, since the lines refer to it by work_type_id.
  if (db.get('select 1 from ledger_lines where work_type_id = ?', id))
    refuse(`该${kind.typeName}已有使用记录，不能删除`)
  db.run('delete from ledger_types where id = ?', id)
  return done('删除成功')
}

/**
 * Numbers the types by their place in the list: ids 9, 4, 7 get the sorts 0, 1, 2. Types that the
 * list leaves out keep their old sort.
 */
export function sortTypes(call: Call, kind: Kind): Reply {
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
  // The query gives one row for each type found, so an unknown id or one sent twice makes the
  // counts differ: [4, 4] finds one row for two ids.
  if (ledgers.length !== ids.length || ledgers.some(({ ledger_id }) => ledger_id !== ledgerId)) {
    refuse(`该${kind.typeName}不存在或已删除`)
  }
  mayWrite(call, ledgerOf(call, kind, ledgerId).at, kind.application, 'edit')
  return ids
}

export function deleteLedger(call: Call, kind: Kind): Reply {
  const { ledger, at } = ledgerOf(call, kind, call.params.id('id'))
  mayWrite(call, at, kind.application, 'delete')
  endFollows(call.db, ledger.id)
  call.db.run('delete from ledgers where id = ?', ledger.id)
  return done('删除成功')
}

/** Saves a day's use; an existing one holds exactly the lines that are sent. */
export function saveUse(call: Call, kind: Kind): Reply {
  const { db, params, user } = call
  const { ledger, at } = ledgerOf(call, kind, params.id(kind.idParam))
  const lines = listIn<UseLogItem>(params, 'use_log')
  if (lines.length === 0) refuse('请添加使用记录')
  const day = params.text('use_time')
  if (startOf(day) === undefined) refuse('请选择使用日期')

  const known = params.id('id')
  const id = known || nextId(db)
  if (known) {
    mayWrite(call, at, kind.application, 'step')
    const changed = db.run(
      'update ledger_uses set use_time = ?, remark = ?, attachment = ? where id = ? and ledger_id = ?',
      day,
      params.text('remark'),
      params.text('attachment'),
      id,
      ledger.id,
    )
    if (!changed) refuse('该使用记录不存在或已删除')
  } else {
    mayWrite(call, at, kind.application, 'add')
    db.run(
      'insert into ledger_uses (id, ledger_id, use_time, remark, attachment, created_by) values (?, ?, ?, ?, ?, ?)',
      id,
      ledger.id,
      day,
      params.text('remark'),
      params.text('attachment'),
      user.id,
    )
  }
  // The old ids are read before the delete, because all lines are written anew. A sent line keeps
  // its id only if it belonged to this use: with 11 and 12 before, sending 12, 99 and one without
  // an id keeps 12, gives two new ids and drops 11.
  const before = db
    .all<{ id: number }>('select id from ledger_lines where use_time_id = ?', id)
    .map((line) => line.id)
  db.run('delete from ledger_lines where use_time_id = ?', id)
  for (const line of lines) {
    const isKnown = before.includes(Number(line.id))
    storeLine(db, kind, ledger.id, id, isKnown ? Number(line.id) : nextId(db), line)
  }
  noteOperation(call, ledger, ledger.id, `${known ? '修改' : '添加'}了${day}的使用记录`)
  return done('保存成功', { id })
}

/** The id in an entry; 0, which nothing has, for anything else. */
const idIn = (value: unknown): number => (Number.isSafeInteger(Number(value)) ? Number(value) : 0)

function storeLine(
  db: Database,
  kind: Kind,
  ledgerId: number,
  useId: number,
  id: number,
  line: Partial<UseLogItem>,
): void {
  // An id that can't be read becomes 0 and is refused by the same check as a type of another
  // ledger.
  const typeId = idIn(line.work_type_id)
  if (!db.get('select 1 from ledger_types where id = ? and ledger_id = ?', typeId, ledgerId)) {
    refuse(`请选择${kind.typeName}`)
  }
  const number = (value: unknown) => amount(String(value ?? ''))
  db.run(
    `insert into ledger_lines (id, use_time_id, work_type_id, num, work_day_num, work_add_num, has_other_price,
       other_price, price_count, "desc") values (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
    id,
    useId,
    typeId,
    number(line.num),
    number(line.work_day_num),
    number(line.work_add_num),
    Number(line.has_other_price) === 1,
    number(line.other_price),
    number(line.price_count),
    String(line.desc ?? ''),
  )
}
