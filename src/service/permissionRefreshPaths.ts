import { operations, type OperationName } from './operations'

/** Their successful answers bring the caller's current rights. The ＋ of a page that asks none of them stays hidden. */
const refreshing: OperationName[] = [
  'getFormList',
  'getFormDetails',
  'getMachineryLedger',
  'getEmploymentLedger',
  'getLogList',
  'kc_list',
  'borrowlist',
  'getCompareList',
  'getSrList',
  'snapshotList',
  'getLogDetail',
  'getEmploymentLedgerDetails',
  'getMachineryLedgerDetails',
  'getPurchaseFormList',
  'getCompareInfo',
]

export const permissionRefreshPaths: readonly string[] = refreshing.map((name) => operations[name].path)
