import type { Family } from '../../core/family'
import { boardOperations } from './boards'
import { choiceOperations, choiceTables } from './choices'
import { depositTables } from './depositReturns'
import { depositOperations } from './deposits'
import { refileInvoices } from './folderAgain'
import { takeOffContracts } from './leftContracts'
import { ledgerMonths } from './ledgerMonths'
import { overviewOperations, overviewTables } from './overview'
import { settlementOperations, settlementTables } from './settlement'

/** The money of project departments: what its forms offer, deposits, and all that is added up for the boards. */
export const financeFamily: Family = {
  tables: choiceTables + depositTables + settlementTables + overviewTables,
  upgrade(db) {
    takeOffContracts(db)
    refileInvoices(db)
  },
  operations: {
    ...choiceOperations,
    ...depositOperations,
    ...boardOperations,
    ...settlementOperations,
    ...overviewOperations,
    GetExpensesTime: ledgerMonths,
  },
}
