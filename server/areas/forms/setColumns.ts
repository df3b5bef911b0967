import type { ColumnsChange } from '../../../src/service/types/formRecord'
import { isCorrection, requireLatest } from '../../core/changes'
import type { Call } from '../../core/family'
import { done, refuse, type Reply } from '../../core/reply'
import { now } from '../../core/time'
import { announce } from './news'
import { isColumn, stored, unset, type Columns } from './columns'
import { changeRecord, existingRecord, templateOfRecord } from './records'
import { countUse } from './registers'
import { requireChange, requireRecordView } from './rights'
import { templates } from './templates'

/**
 * Writes single columns of a record without its fields. Pages also send what is there already, to keep a figure up to
 * date whoever looks at it; that changes nothing and needs no right but to look. How many uses a register has is counted
 * here, since a page in another project department finds none.
 */
export function setColumns(
  call: Call<keyof ColumnsChange | 'updatetime'>,
  id: number,
  sent: [string, unknown][],
): Reply {
  const isCheck = call.params.text('is_check') === '1'
  if (sent.length === 0 && !isCheck) refuse('请求有误')
  const record = existingRecord(call.db, id)
  const { title, own = [], steps, checkTurn, told, follow } = templateOfRecord(record)
  requireRecordView(call, record)
  const uses = templates.find(({ parent }) => parent === title)
  const changed: Partial<Columns> = {}
  for (const [name, value] of sent) {
    if (!isColumn(name)) return refuse('该信息不能修改')
    if (uses && name === 'ext6') {
      countUse(call.db, uses, record, String(id))
      continue
    }
    const text = stored(name, String(value ?? '')) || unset(name)
    if (text !== record[name]) changed[name] = text
  }
  const names = Object.keys(changed).filter(isColumn)
  if (names.length === 0 && !isCheck) {
    // Also when the user tries again what was done already, since its answer got lost.
    if (call.lostSave) call.lostSave.isReplaced = true
    return done('操作成功')
  }

  requireChange(call, record, 'step')
  requireLatest(call, record)
  if (steps) refuse('请在详情页更新状态')
  // The other columns follow from the fields, and what a record refers to is checked with them.
  if (!names.every((name) => own.includes(name) && name !== 'cite_id')) refuse('该信息不能修改')
  const after = { ...record, ...changed }
  checkTurn?.(after, record, isCorrection(call, record))
  changeRecord(call, record, changed)
  if (isCheck) {
    call.db.run(
      'update form_records set checked_by = ?, checked_at = ? where id = ?',
      call.user.id,
      now(),
      id,
    )
  }
  follow?.(call, after)
  announce(call, record, (names.length && told?.(after, record)) || `更新了${title}`)
  return done('操作成功')
}
