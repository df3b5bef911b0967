import { contractStates, OPEN, type ContractState } from '../../../src/service/contractState'
import type { Database } from '../../core/database'
import { refuse } from '../../core/reply'
import { findRecord } from '../forms/records'

/** Nothing is ordered against a supply contract that has ended; what was ordered before can still be corrected. */
export function requireOpen(db: Database, contractId: number, before = 0): void {
  const contract = contractId !== before && findRecord(db, contractId)
  if (!contract) return
  const state = Number(contract.check_status3) as ContractState
  if (state !== OPEN) refuse(`该供应合同${contractStates[state]}，不能采购下单`)
}
