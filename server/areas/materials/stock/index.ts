import type { Family } from '../../../core/family'
import { buildStock, stockTables } from './book'
import { listLoans, returnItem } from './loans'
import { listStock, stockDetails } from './read'

/** The stock of project departments. It follows the records of what was received, lent and issued. */
export const stockFamily: Family = {
  tables: stockTables,
  upgrade: buildStock,
  operations: {
    kc_list: listStock,
    kc_info: stockDetails,
    borrowlist: listLoans,
    add_kc_log: returnItem,
  },
}
