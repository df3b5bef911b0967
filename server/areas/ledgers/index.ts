import type { Call, Family } from '../../core/family'
import { labour, ledgerTables, machinery, type Kind } from './ledger'
import { ledgerDetails, listLedgers, useDetails } from './read'
import { addType, deleteType, sortTypes } from './types'
import { saveUse } from './uses'
import { deleteLedger, saveLedger } from './write'

const of = (kind: Kind, operation: (call: Call, kind: Kind) => unknown) => (call: Call) =>
  operation(call, kind)

/** The labour and machinery ledgers of project departments. */
export const ledgersFamily: Family = {
  tables: ledgerTables,
  operations: {
    'GET /api/use_work/tz_list': of(labour, listLedgers),
    'GET /api/use_work/tz_info': of(labour, ledgerDetails),
    'GET /api/use_work/log_info': of(labour, useDetails),
    'POST /api/use_work/save_work_tz': of(labour, saveLedger),
    'POST /api/use_work/del': of(labour, deleteLedger),
    'POST /api/use_work/add_work_type': of(labour, addType),
    'POST /api/use_work/del_work_type': of(labour, deleteType),
    'POST /api/use_work/save_type_sort': of(labour, sortTypes),
    'POST /api/use_work/save_log': of(labour, saveUse),

    'GET /api/machinery/tz_list': of(machinery, listLedgers),
    'GET /api/machinery/tz_info': of(machinery, ledgerDetails),
    'GET /api/machinery/log_info': of(machinery, useDetails),
    'POST /api/machinery/save_work_tz': of(machinery, saveLedger),
    'POST /api/machinery/del': of(machinery, deleteLedger),
    'POST /api/machinery/add_work_type': of(machinery, addType),
    'POST /api/machinery/del_work_type': of(machinery, deleteType),
    'POST /api/machinery/save_type_sort': of(machinery, sortTypes),
    'POST /api/machinery/save_log': of(machinery, saveUse),
  },
}
