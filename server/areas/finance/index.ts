import type { Family } from '../../core/family'
import { boardOperations } from './boards'
import { choiceOperations, choiceTables } from './choices'
import { depositTables } from './depositReturns'
import { depositOperations } from './deposits'
import { ledgerMonths } from './ledgerMonths'

/** The money of project departments: what its forms offer, deposits, and all that is added up for the boards. */
export const financeFamily: Family = {
  tables: choiceTables + depositTables,
  operations: {
    ...choiceOperations,
    ...depositOperations,
    ...boardOperations,
    GetExpensesTime: ledgerMonths,
  },
}
