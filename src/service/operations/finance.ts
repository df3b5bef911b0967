import type { Id } from '../reply'
import type { CascadeEntry } from '../types/formField'
import { get, post } from './operation'

/** Each project department has choices of its own. */
interface Choices {
  company_id?: Id
  project_id: Id
  /** 1 expenses or issuers, 0 income or recipients. */
  type?: Id
}

interface Choice extends Choices {
  /** Of one that gets another name. */
  id?: Id
  title: string
}

/** Income and expenditure, deposits, settlement and boards. */
export const finance = {
  getBalanceInfo: get('/api/form/approval_info'),
  del_sz_type: post('/api/form/del_sz_type'),
  expenses_type_list: get<Choices, CascadeEntry[]>('/api/form/expenses_type_list'),
  GetExpensesTime: get('/api/form/get_expenses_time'),
  income_expenses_amount_del: get('/api/form/income_expenses_amount_del'),
  income_expenses_amount_info: get('/api/form/income_expenses_amount_info'),
  income_expenses_amount_list: get<Choices, CascadeEntry[]>('/api/form/income_expenses_amount_list'),
  income_expenses_amount_save: post<Choice, { id: Id }>('/api/form/income_expenses_amount_save'),
  income_expenses_type_save: post<Choice & { p_id?: Id }, { id: Id }>('/api/form/income_expenses_type_save'),
  IncomeTypeList: get<Choices, CascadeEntry[]>('/api/form/income_type_list'),
  payee_payer_del: get('/api/form/payee_payer_del'),
  payee_payer_list: get<Choices, CascadeEntry[]>('/api/form/payee_payer_list'),
  payee_payer_save: post<Choice, { id: Id }>('/api/form/payee_payer_save'),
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
