import type { Call } from '../../core/family'
import { viewersOf } from '../../core/rights'
import { tellDeed } from '../messages/tell'
import { noteOperation } from '../../core/operationRecords'
import { existingRecord, templateOfRecord, type StoredRecord } from './records'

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
  noteOperation(call, place, id, deed)
  tellDeed(call, { kind: application, title, id, place, name }, deed, userIds)
}
