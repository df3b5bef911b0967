import type { Params } from '../httpClient'
import type { CascadeEntry } from '../types/formField'
import { get, post } from './operation'

/** Income and expenditure, deposits, settlement and boards. */
export const finance = {
  getBalanceInfo: get('/api/form/approval_info'),
  del_sz_type: post('/api/form/del_sz_type'),
  expenses_type_list: get<Params, CascadeEntry[]>('/api/form/expenses_type_list'),
  GetExpensesTime: get('/api/form/get_expenses_time'),
  income_expenses_amount_del: get('/api/form/income_expenses_amount_del'),
  income_expenses_amount_info: get('/api/form/income_expenses_amount_info'),
  income_expenses_amount_list: get<Params, CascadeEntry[]>('/api/form/income_expenses_amount_list'),
  income_expenses_amount_save: post('/api/form/income_expenses_amount_save'),
  income_expenses_type_save: post('/api/form/income_expenses_type_save'),
  IncomeTypeList: get<Params, CascadeEntry[]>('/api/form/income_type_list'),
  payee_payer_del: get('/api/form/payee_payer_del'),
  payee_payer_list: get('/api/form/payee_payer_list'),
  payee_payer_save: post('/api/form/payee_payer_save'),
  getSaveBalance: post('/api/form/save_approval'),
  save_settlement_return_log: post('/api/form/save_settlement_return_log'),
  getSrList: get('/api/form/sr_list'),
  getIncomeExpend: get('/api/board/income_expenses'),
  getInvoiceList: get('/api/board/invoicek'),
  getReceiveInvoice: get('/api/board/invoices'),
  new_income_expenses: get('/api/board/new_income_expenses'),
  getVisaList: get('/api/board/visa'),
  getProjectData: get('/api/project/info'),
  projectInfoSave: post('/api/project/save'),
}
