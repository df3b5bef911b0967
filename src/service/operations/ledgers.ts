import type { Params } from '../httpClient'
import type { Id, PagedList } from '../reply'
import type { Rights } from '../types/formRecord'
import type { LedgerDetails, LedgerRow, UseLog } from '../types/ledger'
import { get, post } from './operation'

/** Ledgers of labour and machinery. */
export const ledgers = {
  addMachineryType: post<Params, { id: Id }>('/api/machinery/add_work_type'),
  delMachineryLedger: post('/api/machinery/del'),
  delMachineryLedgerRecord: post('/api/machinery/del_use_time'),
  delMachineryType: post('/api/machinery/del_work_type'),
  getMachineryLedgerRecord: get<Params, UseLog>('/api/machinery/log_info'),
  editMachineryLedgerRecord: post('/api/machinery/save_log'),
  saveMachineryTypeSort: post('/api/machinery/save_type_sort'),
  editMachineryLedger: post('/api/machinery/save_work_tz'),
  getMachineryLedgerDetails: get<Params, LedgerDetails>('/api/machinery/tz_info'),
  getMachineryLedger: get<Params, PagedList<LedgerRow> & Rights>('/api/machinery/tz_list'),
  addWorkType: post<Params, { id: Id }>('/api/use_work/add_work_type'),
  delEmploymentLedger: post('/api/use_work/del'),
  delEmploymentLedgerRecord: post('/api/use_work/del_use_time'),
  delWorkType: post('/api/use_work/del_work_type'),
  getEmploymentLedgerRecord: get<Params, UseLog>('/api/use_work/log_info'),
  editEmploymentLedgerRecord: post('/api/use_work/save_log'),
  saveWorkTypeSort: post('/api/use_work/save_type_sort'),
  editEmploymentLedger: post('/api/use_work/save_work_tz'),
  getEmploymentLedgerDetails: get<Params, LedgerDetails>('/api/use_work/tz_info'),
  getEmploymentLedger: get<Params, PagedList<LedgerRow> & Rights>('/api/use_work/tz_list'),
}
