import type { Id } from '../reply'
import type { CategoryTotals, FinanceChoice, InvoiceTotals, SmallCategoryTotals, VisaTotal } from '../types/finance'
import type { FormRecord, Rights } from '../types/formRecord'
import type { InProject, WantedPage } from '../types/place'
import type { ProjectOverview, SavedOverview, SavedSettlement, SettlementFigures } from '../types/settlement'
import { get, post, replace, replaceValue } from './operation'

/** Each project department has choices of its own. */
interface OfProject {
  project_id: Id
  company_id?: Id
}

/** 1 expenses or issuers, 0 income or recipients. */
interface OfKind {
  type: Id
}

interface Choice {
  /** Of one that gets another name; empty for a new one. */
  id: Id
  title: string
}

/** The boards name the project department in a way of their own. */
interface Board {
  token?: string
  product_id: Id
}

type DepositQuery = InProject & WantedPage & { title: string; keyword: string; type: Id; is_app?: Id }
/** It starts from the state of its deposit, so that nobody books again what a colleague has booked. */
type SavedReturn = { id: Id; form_data_id: Id; type: Id; money: Id; remark: string; time: string }

/** Income and expenditure, deposits, settlement and boards. */
export const finance = {
  getBalanceInfo: get<InProject & { parent_id: Id; types: string }, SettlementFigures>('/api/form/approval_info'),
  del_sz_type: post<{ id: Id }>('/api/form/del_sz_type'),
  expenses_type_list: get<OfProject, FinanceChoice[]>('/api/form/expenses_type_list'),
  GetExpensesTime: get<InProject, { month: string }[]>('/api/form/get_expenses_time'),
  income_expenses_amount_del: get<{ id: Id }>('/api/form/income_expenses_amount_del'),
  income_expenses_amount_info: get('/api/form/income_expenses_amount_info'),
  income_expenses_amount_list: get<InProject, FinanceChoice[]>('/api/form/income_expenses_amount_list'),
  income_expenses_amount_save: replaceValue<InProject & Choice, { id: Id }>('/api/form/income_expenses_amount_save'),
  income_expenses_type_save: replaceValue<OfProject & OfKind & Omit<Choice, 'id'> & { id?: Id; p_id: Id }, { id: Id }>('/api/form/income_expenses_type_save'),
  IncomeTypeList: get<OfProject & Partial<OfKind>, FinanceChoice[]>('/api/form/income_type_list'),
  payee_payer_del: get<{ id: Id }>('/api/form/payee_payer_del'),
  payee_payer_list: get<InProject & OfKind, FinanceChoice[]>('/api/form/payee_payer_list'),
  payee_payer_save: replaceValue<InProject & OfKind & Choice, { id: Id }>('/api/form/payee_payer_save'),
  getSaveBalance: replace<SavedSettlement, { id: Id }>('/api/form/save_approval'),
  save_settlement_return_log: replace<SavedReturn, { id: Id }>('/api/form/save_settlement_return_log'),
  getSrList: get<DepositQuery, Rights & { list: FormRecord[] }>('/api/form/sr_list'),
  getIncomeExpend: get<Board & { search_type: Id; pid?: Id }, CategoryTotals>('/api/board/income_expenses'),
  getInvoiceList: get<Board, InvoiceTotals>('/api/board/invoicek'),
  getReceiveInvoice: get<Board, InvoiceTotals>('/api/board/invoices'),
  new_income_expenses: get<Board, { income_list: SmallCategoryTotals[]; expenses_list: SmallCategoryTotals[] }>('/api/board/new_income_expenses'),
  getVisaList: get<Board, VisaTotal[]>('/api/board/visa'),
  getProjectData: get<InProject, ProjectOverview>('/api/project/info'),
  projectInfoSave: replace<SavedOverview, { id: Id }>('/api/project/save'),
}
