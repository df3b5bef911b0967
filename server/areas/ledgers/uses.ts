import type { UseLogItem } from '../../../src/service/types/ledger'
import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { nextId } from '../../core/ids'
import { idIn, type Sent } from '../../core/params'
import { done, refuse, type Reply } from '../../core/reply'
import { requireRight } from '../../core/rights'
import { startOf } from '../../core/time'
import { amount } from '../forms/columns'
import { noteOperation } from '../records/operationRecords'
import { ledgerOf, type Kind } from './ledger'

/** Saves a day's use; an existing one holds exactly the lines that are sent. */
export function saveUse(call: Call, kind: Kind): Reply {
  const { db, params } = call
  const { ledger, at } = ledgerOf(call, kind, params.id(kind.idParam))
  const lines = params.list<UseLogItem>('use_log')
  if (lines.length === 0) refuse('请添加使用记录')
  const day = params.text('use_time')
  if (startOf(day) === undefined) refuse('请选择使用日期')

  const known = params.id('id')
  requireRight(call, at, kind.application, known ? 'step' : 'add')
  const id = known ? changeUse(call, ledger.id, known, day) : addUse(call, ledger.id, day)
  storeLines(db, kind, ledger.id, id, lines)
  noteOperation(call, ledger, ledger.id, `${known ? '修改' : '添加'}了${day}的使用记录`)
  return done('保存成功', { id })
}

function addUse({ db, params, user }: Call, ledgerId: number, day: string): number {
  const id = nextId(db)
  db.run(
    'insert into ledger_uses (id, ledger_id, use_time, remark, attachment, created_by) values (?, ?, ?, ?, ?, ?)',
    id,
    ledgerId,
    day,
    params.text('remark'),
    params.text('attachment'),
    user.id,
  )
  return id
}

function changeUse({ db, params }: Call, ledgerId: number, id: number, day: string): number {
  const changed = db.run(
    'update ledger_uses set use_time = ?, remark = ?, attachment = ? where id = ? and ledger_id = ?',
    day,
    params.text('remark'),
    params.text('attachment'),
    id,
    ledgerId,
  )
  return changed ? id : refuse('该使用记录不存在或已删除')
}

/** Lines that were there before keep their ids. */
function storeLines(
  db: Database,
  kind: Kind,
  ledgerId: number,
  useId: number,
  lines: Sent<UseLogItem>[],
): void {
  const before = db.all<{ id: number }>('select id from ledger_lines where use_time_id = ?', useId)
  const free = new Set(before.map(({ id }) => id))
  const number = (value: unknown) => amount(String(value ?? ''))
  db.run('delete from ledger_lines where use_time_id = ?', useId)
  for (const line of lines) {
    const typeId = idIn(line.work_type_id)
    if (!db.get('select 1 from ledger_types where id = ? and ledger_id = ?', typeId, ledgerId)) {
      refuse(`请选择${kind.typeName}`)
    }
    const id = idIn(line.id)
    const hasFee = Number(line.has_other_price) === 1
    db.run(
      `insert into ledger_lines (id, use_time_id, work_type_id, num, work_day_num, work_add_num, has_other_price,
         other_price, price_count, "desc") values (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
      free.delete(id) ? id : nextId(db),
      useId,
      typeId,
      number(line.num),
      number(line.work_day_num),
      number(line.work_add_num),
      hasFee,
      // The amount of a fee that was taken back would only confuse.
      hasFee ? number(line.other_price) : '',
      number(line.price_count),
      String(line.desc ?? ''),
    )
  }
}
