/*
 * Saves and deletes the ledgers of one kind. A save trims the head, then changes the ledger whose
 * id the call names or founds a new one, and stores the types under the id that comes back. Both
 * ways check the head first and then the right, before anything is written. Deletion ends the
 * follows of a ledger before its row goes.
 */
import type { Id } from '../../../src/service/reply'
import type { InProject } from '../../../src/service/types/place'
import type { WorkTypeRate } from '../../../src/service/types/ledger'
import { projectOf } from '../../core/access'
import { noteChange, replacing, requireLatest, timeAfter } from '../../core/changes'
import type { Call, CallOf } from '../../core/family'
import { insert } from '../../core/insert'
import { done, refuse, type Reply } from '../../core/reply'
import { requireRight } from '../../core/rights'
import { endFollows } from '../messages/follows'
import { noteOperation } from '../../core/operationRecords'
import { ledgerOf, type Kind } from './ledger'
import { announce } from './news'
import { storeType } from './types'

interface Head {
  title: string
  relate_man: string
  relate_phone: string
}

/** Types that the call doesn't mention stay; they are deleted one by one. */
export function saveLedger(call: CallOf<'editEmploymentLedger'>, kind: Kind): Reply<{ id: Id }> {
  const { db, params } = call
  const head = {
    title: params.text('title').trim(),
    relate_man: params.text('relate_man').trim(),
    relate_phone: params.text('relate_phone').trim(),
  }
  const known = params.id('id')
  // Without an id the call needs the right to add in its own project; with one it needs the right
  // to edit where that ledger stands.
  const id = known ? changeLedger(call, kind, known, head) : foundLedger(call, kind, head)
  // The types of a new ledger have no ids: those of a first try whose answer got lost make room for them.
  if (call.lostSave?.id) {
    // Types that ledger lines already use are kept, since those lines point at them by
    // work_type_id.
    db.run(
      `delete from ledger_types where ledger_id = ?
         and not exists (select 1 from ledger_lines where work_type_id = ledger_types.id)`,
      id,
    )
  }
  // The place in the list becomes the sort, from 0, and overrides a sort sent with the type. This
  // has to follow the clearing above, which would otherwise take the types just stored.
  params.list<WorkTypeRate>('work_type').forEach((type, sort) => storeType(db, kind, id, { ...type, sort }))
  return done('保存成功', { id })
}

function checkHead({ title, relate_man }: Head): void {
  if (!title) refuse('请输入台账名称')
  if (!relate_man) refuse('请输入联系人')
}

function changeLedger(call: Call<'updatetime'>, kind: Kind, id: number, head: Head): number {
  checkHead(head)
  const { ledger, at } = ledgerOf(call, kind, id)
  requireRight(call, at, kind.application, 'edit')
  // Works on the row as it was read, so it belongs before the update, which gives the ledger a new
  // updated_at.
  requireLatest(call, ledger)
  call.db.run(
    'update ledgers set title = ?, relate_man = ?, relate_phone = ?, updated_at = ?, updated_by = ? where id = ?',
    head.title,
    head.relate_man,
    head.relate_phone,
    timeAfter(ledger.updated_at),
    call.user.id,
    id,
  )
  noteChange(call, id)
  // The ledger was read before the update, so the new title is laid over the old row for the news.
  announce(call, kind, { ...ledger, title: head.title }, `修改了${kind.application}`)
  return id
}

export function foundLedger(call: Call<keyof InProject>, kind: Kind, head: Head): number {
  checkHead(head)
  const at = projectOf(call)
  requireRight(call, at, kind.application, 'add')
  const place = { company_id: at.companyId, project_id: at.projectId }
  const { title, relate_man, relate_phone } = head
  const ledger = { kind: kind.name, title, relate_man, relate_phone, created_by: call.user.id }
  const id = insert(call.db, 'ledgers', { ...place, ...ledger })
  noteOperation(call, place, id, `新建了${kind.application}`)
  return id
}

/** Nothing goes with it that the caller hasn't seen, such as a day's use that came meanwhile. */
export function deleteLedger(call: Call<'id' | 'updatetime'>, kind: Kind): Reply {
  const { ledger, at } = ledgerOf(call, kind, call.params.id('id'))
  requireRight(call, at, kind.application, 'delete')
  replacing(call, ledger.id)
  endFollows(call.db, ledger.id)
  call.db.run('delete from ledgers where id = ?', ledger.id)
  return done('删除成功')
}
