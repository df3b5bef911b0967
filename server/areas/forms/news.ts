import type { Call } from '../../core/family'
import { viewersOf } from '../../core/rights'
import { tellDeed } from '../messages/tell'
import { noteOperation } from '../../core/operationRecords'
import { valueOf } from './fields'
import { existingRecord, fieldsOfRecord, idOfRecord, templateOfRecord, type StoredRecord } from './records'

/** Of a new record hears everybody who looks after its book. */
export function announceNew(call: Call, id: number): void {
  const record = existingRecord(call.db, id)
  const { title, application } = templateOfRecord(record)
  keepAndTell(call, record, `新建了${title}`, record.name, viewersOf(call.db, record, application))
}

/** Of a change hears its author. The name says what has changed, if that isn't the record itself. */
export const announce = (call: Call, record: StoredRecord, deed: string, name = ''): void =>
  keepAndTell(call, record, deed, name || record.name, [record.created_by])

function keepAndTell(call: Call, record: StoredRecord, deed: string, name: string, userIds: number[]): void {
  const { id, company_id, project_id } = record
  const { title, application } = templateOfRecord(record)
  const place = { company_id, project_id }
  noteDeed(call, record, deed)
  tellDeed(call, { kind: application, title, id, place, name }, deed, userIds)
}

/** What happens to a single day of a register stands in the operation records of that: the day's own can't be opened. */
export function noteDeed(call: Call, record: StoredRecord, deed: string): void {
  const { parent, title, object } = templateOfRecord(record)
  if (!parent) return noteOperation(call, record, record.id, deed)
  const date = object.find(({ type }) => type === '日期')!.title
  const day = valueOf(fieldsOfRecord(call.db, record.id), date)
  const what = title.replace(`${parent}-添加`, day && `${day}的`)
  const register = idOfRecord(call.db, record, parent, Number(record.ext1))
  noteOperation(call, record, register, deed.replace(title, what))
}
