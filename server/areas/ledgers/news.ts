import type { Call } from '../../core/family'
import { tellDeed } from '../messages/tell'
import { noteOperation } from '../../core/operationRecords'
import type { Kind, Ledger } from './ledger'

/** Keeps what the caller has done with a ledger, and tells those who follow it. */
export function announce(call: Call, kind: Kind, ledger: Ledger, deed: string): void {
  const { id, company_id, project_id, title } = ledger
  const place = { company_id, project_id }
  noteOperation(call, place, id, deed)
  tellDeed(call, { kind: kind.application, id, place, name: title }, deed)
}
