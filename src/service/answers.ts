/*
 * Ties the name of an operation to the type of the data in its reply, from which `$api` gets the
 * types of its calls. It exists for the compiler alone: nothing here compares an answer with its
 * type at run time, so a wrong entry shows only where the data is used. Operations that do similar
 * work can still wrap their data differently, so the shape has to be looked up for each one.
 */
import type { Id, PagedList } from './reply'
import type { ApplicationList } from './types/application'
import type {
  ApplicantRow,
  CompanyOption,
  CompanyRecord,
  FoundCompany,
  JoinApplicationRow,
  JoinedCompanyRow,
} from './types/company'
import type { ApprovalCount, TaskCountSummary, UnfinishedCount } from './types/counts'
import type { CascadeEntry, FormTemplate, SupplierGroup } from './types/formField'
import type { FormRecordDetails, FormRecordList, Rights } from './types/formRecord'
import type { LedgerDetails, LedgerRow, UseLog } from './types/ledger'
import type {
  DepartmentRecord,
  ExternalContactRecord,
  MemberCard,
  MemberRecord,
  ProjectMemberCard,
  ProjectMemberRecord,
} from './types/member'
import type { NoticeRecord } from './types/notice'
import type { CompanyProjectRow, CreatedProject, ProjectRecord } from './types/project'
import type { SearchResult } from './types/search'
import type { CompanyEntry, HomePosition, MemberIdentity, ProjectEntry, SessionUser } from './types/session'
import type { StockList } from './types/stock'
import type { StorageCredentials } from './types/storage'
import type { SystemArticle } from './types/systemArticle'

/** The data that each operation answers. What isn't listed yet is unknown to its callers. */
export interface Answers {
  getAliSettings: StorageCredentials
  /**
   * The user lies under `userinfo` here and in the next two, while `perfectUserInfo`, `appWxLogin`
   * and `getUserInfo` give the same `SessionUser` bare. Code that moves from one to another has to
   * unwrap it or stop doing so.
   */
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
  getApplicationList: ApplicationList
  getUnFinishCount: UnfinishedCount
  getRemindCount: UnfinishedCount
  getReportCount: { count: number }
  /**
   * Also the answer of the special `getExamineCount` in `$api`, which takes two ids instead of an
   * object but refers to this entry.
   */
  getExamineCount: ApprovalCount
  taskNum: TaskCountSummary
  get_task_num: TaskCountSummary
  /**
   * The values in `sys_list` are text, even where they look like numbers, and are found by their
   * `name`, not by a key.
   */
  getSysBaseInfo: { sys_list: { name: string; value: string }[]; sys_article: SystemArticle[] }

  createCompany: { company_id: Id }
  getCompanyInfo: CompanyRecord
  /**
   * A bare array, unlike the paged list of `getJoinCompanyList`: there is no `data.data` in it for
   * `allPages` to join.
   */
  getCompanyList: CompanyOption[]
  getJoinCompanyList: PagedList<JoinedCompanyRow>
  dissolveCompany: HomePosition
  searchCompany: FoundCompany
  getApplyInfoList: PagedList<JoinApplicationRow>
  getCompanyapplyRecord: PagedList<ApplicantRow>

  createProject: CreatedProject
  joinCompanyDetail: { project_list: ProjectEntry[] }
  getAllProjectList: PagedList<CompanyProjectRow>
  getProjectDetail: ProjectRecord
  getProjectMessageList: PagedList<NoticeRecord>
  /**
   * A number and not a boolean, so a comparison with `true` doesn't compile.
   */
  getSnapshotAuth: { is_visit: number }

  getCMember: PagedList<MemberRecord>
  getCompanyMember: PagedList<MemberRecord>
  getMemberInfo: MemberCard
  getMemberList: PagedList<ProjectMemberRecord>
  getProjectMember: PagedList<ProjectMemberRecord>
  getProjectMemberList: PagedList<ProjectMemberRecord>
  getProjectMemberInfo: ProjectMemberCard
  addReportPerson: PagedList<MemberRecord>
  departmentList: PagedList<DepartmentRecord>
  getDepartment: PagedList<DepartmentRecord>
  getExternalMemberList: PagedList<ExternalContactRecord>

  searchAllDate: SearchResult

  getCreatedFormInfo: { info: FormTemplate }
  getFormList: FormRecordList
  getFormDetails: FormRecordDetails
  /**
   * Only the id comes back; whoever needs the saved record asks for it with `getFormDetails`.
   */
  saveForm: { id: Id }
  getAddLabel: { history_val: string }[]
  IncomeTypeList: CascadeEntry[]
  expenses_type_list: CascadeEntry[]
  income_expenses_amount_list: CascadeEntry[]
  kc_list: StockList
  /**
   * The rights stand beside the rows in the same object. `allPages` keeps those of the first page,
   * because it spreads that page's data and replaces only the rows.
   */
  getCompareList: PagedList<{ id: Id; content: string; form_id: Id }> & Rights
  getSupplierGroupList: { list: SupplierGroup[] }
  /**
   * A new group comes under `info`, in the same type as the entries that `getSupplierGroupList`
   * has under `list`, so it can join them unchanged.
   */
  creatSupplierGroup: { info: SupplierGroup }
  getBalance: { info: { size_count: number } }

  /**
   * Both ledgers share their types for rows, details and records. The compiler therefore won't
   * notice when one is asked for in place of the other.
   */
  getEmploymentLedger: PagedList<LedgerRow> & Rights
  getMachineryLedger: PagedList<LedgerRow> & Rights
  getEmploymentLedgerDetails: LedgerDetails
  getMachineryLedgerDetails: LedgerDetails
  getEmploymentLedgerRecord: UseLog
  getMachineryLedgerRecord: UseLog
  addWorkType: { id: Id }
  addMachineryType: { id: Id }
}
