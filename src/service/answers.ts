import type { Id, PagedList } from './reply'
import type { CascadeEntry, FormTemplate, SupplierGroup } from './types/formField'
import type { FormRecord, FormRecordDetails, FormRecordList, Rights } from './types/formRecord'
import type { LedgerDetails, LedgerRow, UseLog } from './types/ledger'
import type { CompanyEntry, HomePosition, MemberIdentity, ProjectEntry, SessionUser } from './types/session'

/** The data that each operation answers. What isn't listed yet is unknown to its callers. */
export interface Answers {
  userPasswordLogin: { userinfo: SessionUser }
  userMobileLogin: { userinfo: SessionUser }
  userRegister: { userinfo: SessionUser }
  perfectUserInfo: SessionUser
  appWxLogin: SessionUser
  getUserInfo: SessionUser
  getHomeInfo: { company_list: CompanyEntry[] }
  getHomeGainId: HomePosition
  getMemberUse: MemberIdentity
  getHomeProjectList: { project_list: ProjectEntry[] }
  getSysBaseInfo: { sys_list: { name: string; value: string }[]; sys_article: SystemArticle[] }

  getCreatedFormInfo: { info: FormTemplate }
  getFormList: FormRecordList
  getFormDetails: FormRecordDetails
  saveForm: { id: Id }
  getAddLabel: { history_val: string }[]
  IncomeTypeList: CascadeEntry[]
  expenses_type_list: CascadeEntry[]
  income_expenses_amount_list: CascadeEntry[]
  kc_list: StockList
  getCompareList: PagedList<{ id: Id; content: string; form_id: Id }> & Rights
  getSupplierGroupList: { list: SupplierGroup[] }
  creatSupplierGroup: { info: SupplierGroup }
  getBalance: { info: { size_count: number } }

  getEmploymentLedger: PagedList<LedgerRow> & Rights
  getMachineryLedger: PagedList<LedgerRow> & Rights
  getEmploymentLedgerDetails: LedgerDetails
  getMachineryLedgerDetails: LedgerDetails
  getEmploymentLedgerRecord: UseLog
  getMachineryLedgerRecord: UseLog
  addWorkType: { id: Id }
  addMachineryType: { id: Id }
}

/** What the project department has in stock. */
export interface StockList extends Rights {
  list: StockItem[]
}

/** A material in stock; its fields are those of 物料库, as JSON text. */
export interface StockItem extends Pick<FormRecord, 'id' | 'form_id' | 'data_object' | 'updatetime_str'> {
  sum: number
  /** What has been issued. */
  sum_ck: number
  /** 1 when there is no more than the alarm value. */
  is_yj: number
  log_count: number
  updateBy: string
}

export interface SystemArticle {
  /** 1 the user agreement, 2 the privacy policy. */
  type: number | string
  content: string
}
