import type { Id, PagedList } from '../reply'
import type { Rights } from '../types/formRecord'
import type { LedgerDetails, LedgerRow, NewType, SavedLedger, SavedUse, UseLog, WantedLedger, WantedUse } from '../types/ledger'
import type { InProject, Search, SizedPage } from '../types/place'
import { create, get, post, replace } from './operation'

/** Ledgers of labour and machinery. */
export const ledgers = {
  addMachineryType: create<NewType, { id: Id }>('/api/machinery/add_work_type'),
  delMachineryLedger: replace<InProject & { id: Id }>('/api/machinery/del'),
  delMachineryLedgerRecord: replace<{ id: Id }>('/api/machinery/del_use_time'),
  delMachineryType: post<InProject & { id: Id }>('/api/machinery/del_work_type'),
  getMachineryLedgerRecord: get<WantedUse, UseLog>('/api/machinery/log_info'),
  editMachineryLedgerRecord: replace<SavedUse, { id: Id }>('/api/machinery/save_log'),
  saveMachineryTypeSort: post<{ ids: string }>('/api/machinery/save_type_sort'),
  editMachineryLedger: replace<SavedLedger, { id: Id }>('/api/machinery/save_work_tz'),
  getMachineryLedgerDetails: get<WantedLedger, LedgerDetails>('/api/machinery/tz_info'),
  getMachineryLedger: get<InProject & Search & SizedPage, PagedList<LedgerRow> & Rights>('/api/machinery/tz_list'),
  addWorkType: create<NewType, { id: Id }>('/api/use_work/add_work_type'),
  delEmploymentLedger: replace<InProject & { id: Id }>('/api/use_work/del'),
  delEmploymentLedgerRecord: replace<{ id: Id }>('/api/use_work/del_use_time'),
  delWorkType: post<InProject & { id: Id }>('/api/use_work/del_work_type'),
  getEmploymentLedgerRecord: get<WantedUse, UseLog>('/api/use_work/log_info'),
  editEmploymentLedgerRecord: replace<SavedUse, { id: Id }>('/api/use_work/save_log'),
  saveWorkTypeSort: post<{ ids: string }>('/api/use_work/save_type_sort'),
  editEmploymentLedger: replace<SavedLedger, { id: Id }>('/api/use_work/save_work_tz'),
  getEmploymentLedgerDetails: get<WantedLedger, LedgerDetails>('/api/use_work/tz_info'),
  getEmploymentLedger: get<InProject & Search & SizedPage, PagedList<LedgerRow> & Rights>('/api/use_work/tz_list'),
}
